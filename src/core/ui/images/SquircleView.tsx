import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { Clipped } from './Clipped';

interface SquircleViewProps {
  children?: ReactNode;
  width?: number;
  height?: number;
  borderWidth?: number;
  borderColor?: string;
  isCircle?: boolean;
  style?: StyleProp<ViewStyle>;
  /** Ignored, as is `smoothness`: the shape depends only on the size. */
  radius?: number;
  smoothness?: number;
}

/** Clips its content to a squircle or a circle, with an optional border. */
export function SquircleView(props: SquircleViewProps) {
  const { children, width = 100, height = 100, borderWidth = 0, borderColor = 'transparent', isCircle, style } = props;
  if (borderWidth <= 0) {
    return (
      <Clipped width={width} height={height} isCircle={isCircle} style={style}>
        {children}
      </Clipped>
    );
  }
  return (
    <Clipped width={width} height={height} isCircle={isCircle} style={[{ backgroundColor: borderColor }, style]}>
      <Clipped
        width={width - 2 * borderWidth}
        height={height - 2 * borderWidth}
        isCircle={isCircle}
        style={{ margin: borderWidth }}
      >
        {children}
      </Clipped>
    </Clipped>
  );
}
