/*
 * Draws the common frame of an illustration and lets the caller fill in the subject. `Scene` reads
 * the theme through `usePictureColors`, paints the backdrop, then calls `children` with those
 * colours inside a group that sets the stroke. Shapes returned from there inherit a 2.6-wide ink
 * outline and no fill, so a subject states just what differs. Coordinates are in a 200 by 150
 * space whatever the rendered size.
 */
import type { ReactNode } from 'react';
import Svg, { Circle, Ellipse, G, Path } from 'react-native-svg';
import { normalize } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';

/** The few colours that all pictures share. */
export function usePictureColors() {
  const { color } = useTheme();
  return {
    ink: color.interface[80],
    paper: color.interface[0],
    brand: color.primary,
    tint: color.primaryLight,
    sun: color.secondaryYellow,
  };
}

/**
 * Derived from the hook's return value, so a colour added there reaches the pictures without a
 * second declaration.
 */
export type PictureColors = ReturnType<typeof usePictureColors>;

interface SceneProps {
  /**
   * The height follows as three quarters of this, the ratio of the 200 by 150 view box: a width of
   * 180 gives 135.
   */
  width?: number;
  children: (colors: PictureColors) => ReactNode;
}

/** The frame of all illustrations: background blob, shadow, sparkles, and the stroke style for the subject. */
export function Scene({ width = normalize(180), children }: SceneProps) {
  const colors = usePictureColors();
  return (
    <Svg width={width} height={width * 0.75} viewBox="0 0 200 150">
      <Path
        d="M31 90C22 56 50 22 94 20c46-2 80 23 78 60-1 31-30 51-73 51-37 0-60-14-68-41Z"
        fill={colors.tint}
        opacity={0.55}
      />
      <Circle cx={36} cy={42} r={4} fill={colors.brand} opacity={0.5} />
      <Circle cx={176} cy={104} r={3} fill={colors.brand} opacity={0.7} />
      <Path d="M164 30v10M159 35h10" stroke={colors.brand} strokeWidth={2.5} strokeLinecap="round" />
      <Ellipse cx={100} cy={131} rx={48} ry={4} fill={colors.ink} opacity={0.1} />
      <G stroke={colors.ink} strokeWidth={2.6} strokeLinecap="round" strokeLinejoin="round" fill="none">
        {children(colors)}
      </G>
    </Svg>
  );
}
