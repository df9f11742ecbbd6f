import { View } from 'react-native';
import type { ViewStyle } from 'react-native';
import type { ClippedProps } from './clippedProps';
import { squirclePath } from './squirclePath';

export const Clipped = ({ width, height, isCircle, style, children }: ClippedProps) => (
  <View style={[{ width, height, clipPath: `path("${squirclePath(width, height, isCircle)}")` } as ViewStyle, style]}>
    {children}
  </View>
);
