import type { GestureResponderEvent } from 'react-native';
import type { HeldPointer, Point, PointerFollower } from './heldPointerTypes';

const pointOf = ({ nativeEvent }: GestureResponderEvent): Point => ({ x: nativeEvent.pageX, y: nativeEvent.pageY });

/** Follows a finger that rests on a row. Touch events bubble up to the frame, whichever view is the responder. */
export function createHeldPointer(): HeldPointer {
  let start: Point | undefined;
  let follower: PointerFollower | undefined;

  const end = (how: 'onRelease' | 'onCancel') => {
    const followed = follower;
    start = undefined;
    follower = undefined;
    followed?.[how]();
  };

  return {
    needsScrollLock: true,
    frameProps: {
      onTouchStart(event) {
        if (follower) end('onCancel');
        else start = pointOf(event);
      },
      onTouchMove(event) {
        const { x, y } = pointOf(event);
        if (start) follower?.onMove({ x: x - start.x, y: y - start.y });
      },
      onTouchEnd: () => end('onRelease'),
      onTouchCancel: () => end('onCancel'),
    },
    follow(next) {
      follower = start && next;
      return !!follower;
    },
  };
}
