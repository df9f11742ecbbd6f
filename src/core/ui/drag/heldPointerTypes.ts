import type { Ref } from 'react';
import type { View, ViewProps } from 'react-native';

export interface Point {
  x: number;
  y: number;
}

export interface PointerFollower {
  /** Gets how far the pointer is from where it went down. */
  onMove(travel: Point): void;
  onRelease(): void;
  /** The system has taken the pointer away. */
  onCancel(): void;
}

export interface HeldPointer {
  /** For the view around the list. */
  frameProps: ViewProps & { ref?: Ref<View> };
  /** Follows the pointer until it is released. False if none is down, as after the menu key. */
  follow(follower: PointerFollower): boolean;
  /** Whether the list has to switch its own scrolling off while a pointer is followed. */
  needsScrollLock: boolean;
}
