import type { View } from 'react-native';
import type { HeldPointer, PointerFollower } from './heldPointerTypes';

/** Follows a finger or mouse button that rests on a row, also beyond the frame. */
export function createHeldPointer(): HeldPointer {
  let down: PointerEvent | undefined;
  let follower: PointerFollower | undefined;
  /** Stays set after the release, because `touchend` comes after `pointerup`. */
  let wasFollowed = false;

  function end(how: 'onRelease' | 'onCancel') {
    const followed = follower;
    down = undefined;
    follower = undefined;
    followed?.[how]();
  }

  function onDown(event: PointerEvent) {
    if (follower) return end('onCancel');
    // A press that asks for a context menu doesn't drag. On a Mac, Control and the left button do that.
    down = event.button === 0 && !event.ctrlKey ? event : undefined;
    wasFollowed = false;
  }

  function onMove({ pointerId, clientX, clientY }: PointerEvent) {
    if (pointerId === down?.pointerId) follower?.onMove({ x: clientX - down.clientX, y: clientY - down.clientY });
  }

  function keepBrowserOut(event: Event) {
    if (wasFollowed && event.cancelable) event.preventDefault();
  }

  function attach(view: View | null) {
    const frame = view as unknown as HTMLElement | null;
    const listening = new AbortController();
    const options = { signal: listening.signal, capture: true, passive: false };
    frame?.addEventListener('pointerdown', onDown, options);
    // A browser decides at the start of a touch whether scrolling can be prevented, so these are always attached.
    for (const name of ['touchmove', 'touchend', 'contextmenu']) frame?.addEventListener(name, keepBrowserOut, options);
    frame?.addEventListener('dragstart', event => event.preventDefault(), options);
    window.addEventListener('pointermove', onMove, options);
    window.addEventListener('pointerup', () => end('onRelease'), options);
    window.addEventListener('pointercancel', () => end('onCancel'), options);
    return () => listening.abort();
  }

  let detach: (() => void) | undefined;
  return {
    needsScrollLock: false,
    frameProps: {
      // react-native-web ignores a cleanup that a ref callback returns.
      ref(view) {
        detach?.();
        detach = view ? attach(view) : undefined;
      },
    },
    follow(next) {
      follower = down && next;
      wasFollowed = !!follower;
      return wasFollowed;
    },
  };
}
