/*
 * Draws one star that scales with `size`: always outlined, filled when full, and with its left
 * half painted over when half.
 */
import Svg, { Path } from 'react-native-svg';
import type { StarType } from './stars';

const STAR =
  'M12 2.500l2.900 6.100 6.600.800-4.900 4.600 1.300 6.600L12 17.300l-5.900 3.300 1.300-6.600L2.500 9.400l6.600-.800z';
/**
 * Follows the left side of `STAR` and closes along x = 12, so both paths must change together.
 */
const LEFT_HALF = 'M12 2.500V17.300l-5.900 3.300 1.300-6.600L2.500 9.400l6.600-.800z';

interface StarIconProps {
  type: StarType;
  size: number;
  color: string;
}

export const StarIcon = ({ type, size, color }: StarIconProps) => (
  <Svg width={size} height={size} viewBox="0 0 24 24">
    <Path d={STAR} fill={type === 'full' ? color : 'none'} stroke={color} strokeWidth={1.6} strokeLinejoin="round" />
    {type === 'half' && <Path d={LEFT_HALF} fill={color} />}
  </Svg>
);
