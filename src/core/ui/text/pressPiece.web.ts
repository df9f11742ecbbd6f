import type { KeyboardEvent, MouseEvent } from 'react';
import type { TextProps } from 'react-native';

/** In a browser a nested text has no key handling or long press. A long touch fires the context menu event. */
export const pressPiece = (onPress: () => void, onLongPress?: () => void) =>
  ({
    onPress,
    role: 'link',
    onKeyDown(event: KeyboardEvent) {
      if (event.key === 'Enter') onPress();
    },
    onContextMenu:
      onLongPress &&
      ((event: MouseEvent) => {
        event.preventDefault();
        onLongPress();
      }),
  }) as TextProps;
