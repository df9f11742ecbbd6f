import type { Keyboard } from './types';

/** A smaller change is the browser's toolbar, not a keyboard. */
const LEAST_HEIGHT = 120;

/** The height that the keyboard covers. Pinch zoom shrinks the viewport too, so the scale is factored out. */
function coveredHeight(): number {
  const seen = globalThis.visualViewport;
  const covered = seen ? window.innerHeight - seen.height * seen.scale : 0;
  return covered >= LEAST_HEIGHT ? Math.round(covered) : 0;
}

/** Calls `listener` with each new keyboard height; 0 means hidden. */
function onHeight(listener: (height: number) => void): () => void {
  let last = coveredHeight();
  const look = () => {
    const height = coveredHeight();
    if (height !== last) listener((last = height));
  };
  globalThis.visualViewport?.addEventListener('resize', look);
  return () => globalThis.visualViewport?.removeEventListener('resize', look);
}

const onShow: Keyboard['onDidShow'] = listener => onHeight(height => height > 0 && listener(height));
const onHide: Keyboard['onDidHide'] = listener => onHeight(height => height === 0 && listener());

export const keyboard: Keyboard = {
  onWillShow: onShow,
  onWillHide: onHide,
  onDidShow: onShow,
  onDidHide: onHide,
  dismiss() {
    // Without a keyboard on the screen there is none to dismiss, and who types goes on from where they are.
    if (!globalThis.matchMedia?.('(pointer: coarse)').matches) return;
    const focused = globalThis.document.querySelector<HTMLElement>('input:focus, textarea:focus');
    focused?.blur();
  },
  // The browser keeps the focused field in view by itself.
  setInputMode: () => {},
};
