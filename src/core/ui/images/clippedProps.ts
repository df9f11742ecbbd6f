import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface ClippedProps {
  width: number;
  height: number;
  isCircle?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}
