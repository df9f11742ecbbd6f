import type { KeyboardEvent, MouseEvent } from 'react';
import type { TextProps } from 'react-native';

/** A part of a text knows neither keys nor long presses in a browser; holding a finger on it opens the context menu. */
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
