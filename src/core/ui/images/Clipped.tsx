import { View } from 'react-native';
import type { ClippedProps } from './clippedProps';

/** The corner radius that best approximates the squircle. */
const SQUIRCLE_RADIUS = 0.405;

/** Approximates the squircle with rounded corners, which Android clips cheaply; lists are full of avatars. */
export const Clipped = ({ width, height, isCircle, style, children }: ClippedProps) => (
  <View
    style={[
      { width, height, overflow: 'hidden', borderRadius: Math.min(width, height) * (isCircle ? 0.5 : SQUIRCLE_RADIUS) },
      style,
    ]}
  >
    {children}
  </View>
);
