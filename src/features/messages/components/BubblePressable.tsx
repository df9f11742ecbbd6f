import type { PressableProps } from 'react-native';
import { MyPressable } from '@/core/ui/buttons/touchables';
import { showOptionsOf } from '../data/showOptions';
import type { MessageKey } from '../functions/messageKey';

export const LONG_PRESS_TIME = 150;

/** A part of a bubble with a tap of its own. It takes the touch from the row, so it passes a long press on to it. */
export const BubblePressable = ({ message, ...props }: PressableProps & { message: MessageKey }) => (
  <MyPressable delayLongPress={LONG_PRESS_TIME} onLongPress={() => showOptionsOf(message)} {...props} />
);
