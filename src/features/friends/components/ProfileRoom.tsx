import Svg, { Circle, Ellipse, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { usePictureColors } from '@/core/ui/pictures/Scene';

/** The room that a profile card shows: a wall for what hangs there, a floor, and a plant to make it somebody's. */
export function ProfileRoom() {
  const { brand, tint, sun, paper, ink } = usePictureColors();
  return (
    <Svg width="100%" height="100%" viewBox="0 0 250 200" preserveAspectRatio="none">
      <LinearGradient id="room" x1="0" y1="0" x2="1" y2="1">
        <Stop offset="0" stopColor={tint} />
        <Stop offset="1" stopColor={paper} />
      </LinearGradient>
      <Rect width={250} height={200} fill="url(#room)" />
      <Circle cx={232} cy={8} r={52} fill={sun} opacity={0.3} />
      <Path d="M0 160L250 150v50H0z" fill={brand} opacity={0.2} />
      <Path d="M0 160L250 150" stroke={paper} strokeWidth={3} />
      <Ellipse cx={122} cy={178} rx={66} ry={9} fill={paper} opacity={0.6} />
      <G stroke={ink} strokeWidth={1.2} strokeLinecap="round" strokeLinejoin="round">
        <Path d="M225 164c-2-9-9-11-12-18 7 0 11 4 13 9 0-8 3-14 9-17 2 9-2 16-7 21" fill={sun} />
        <Path d="M216 164h18l-3 17h-12z" fill={paper} />
      </G>
    </Svg>
  );
}
