import type { StyleProp, ViewStyle } from 'react-native';

export interface SvgTextProps {
  text: string;
  width?: number | string;
  height?: number | string;
  style?: StyleProp<ViewStyle>;
  'aria-label'?: string;
}
