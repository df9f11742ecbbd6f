import type { ViewProps, ViewStyle } from 'react-native';

export interface TransitionViewProps extends Omit<ViewProps, 'style'> {
  /** The one style property whose changes are animated. */
  property?: 'transform' | 'opacity' | 'backgroundColor' | 'width';
  /** Milliseconds that a change takes. */
  duration: number;
  delay?: number;
  style: ViewStyle;
}
