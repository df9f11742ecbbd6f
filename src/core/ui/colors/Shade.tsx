import { useId } from 'react';
import { StyleSheet } from 'react-native';
import Svg, { LinearGradient, Rect, Stop } from 'react-native-svg';

interface ShadeProps {
  /** From the left, or from the top. */
  colors: readonly { color: string; opacity?: number }[];
  isUpright?: boolean;
}

/** Colours that run into one another, over the whole parent. */
export function Shade({ colors, isUpright = false }: ShadeProps) {
  // In a browser the names are those of the whole page.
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
