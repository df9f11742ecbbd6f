import { useId } from 'react';
import { StyleSheet } from 'react-native';
import Svg, { LinearGradient, Rect, Stop } from 'react-native-svg';

interface ShadeProps {
  /** Gradient stops, left to right or top to bottom. */
  colors: readonly { color: string; opacity?: number }[];
  isUpright?: boolean;
}

/** A linear gradient that fills its parent. */
export function Shade({ colors, isUpright = false }: ShadeProps) {
  // SVG ids are global to the page in a browser, so this one must be unique.
  const id = useId().replace(/\W/g, '');
  return (
    <Svg width="100%" height="100%" style={[StyleSheet.absoluteFill]}>
      <LinearGradient id={id} x1="0" y1="0" x2={isUpright ? '0' : '1'} y2={isUpright ? '1' : '0'}>
        {colors.map(({ color, opacity = 1 }, index) => (
          <Stop
            // oxlint-disable-next-line react/no-array-index-key -- a colour is its place
            key={index}
            offset={index / (colors.length - 1)}
            stopColor={color}
            stopOpacity={opacity}
          />
        ))}
      </LinearGradient>
      <Rect width="100%" height="100%" fill={`url(#${id})`} />
    </Svg>
  );
}
