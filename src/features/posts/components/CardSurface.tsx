import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { MyPressable } from '@/core/ui/buttons/touchables';

interface CardSurfaceProps {
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/**
 * Makes a whole card pressable. It holds buttons, so it can't be one itself: give keyboards and screen readers a button
 * inside that does the same.
 */
export const CardSurface = ({ onPress, style, children }: CardSurfaceProps) => (
  <MyPressable role={undefined} accessible={false} tabIndex={-1} style={style} onPress={() => onPress()}>
    {children}
  </MyPressable>
);
