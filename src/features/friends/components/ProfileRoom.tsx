import Svg, { Circle, Ellipse, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { usePictureColors } from '@/core/ui/pictures/Scene';

/**
 * The corner of a room that a profile card shows: two walls for what hangs there, a floor, and a plant and a cat to make
 * it somebody's. The walls go on beyond the drawing's own field, under a phone's status bar and to the sides of a wide
 * window.
 */
export function ProfileRoom() {
  const { brand, tint, sun, paper, ink } = usePictureColors();
  return (
    <Svg width="100%" height="100%" viewBox="0 0 375 360" preserveAspectRatio="xMidYMax meet">
      <LinearGradient id="leftWall" x1="0" y1="0" x2="1" y2="0">
        <Stop offset="0" stopColor={tint} />
        <Stop offset="1" stopColor={brand} stopOpacity={0.3} />
      </LinearGradient>
      <LinearGradient id="rightWall" x1="0" y1="0" x2="1" y2="0">
        <Stop offset="0" stopColor={tint} />
        <Stop offset="1" stopColor={paper} />
      </LinearGradient>
      <LinearGradient id="floor" x1="0" y1="0" x2="0" y2="1">
        <Stop offset="0" stopColor={sun} stopOpacity={0.55} />
        <Stop offset="1" stopColor={sun} stopOpacity={0.25} />
      </LinearGradient>
      <Rect x={-1200} y={-200} width={2800} height={800} fill={paper} />
      <Path d="M-1200-200H178V262L-1200 715z" fill="url(#leftWall)" />
      <Path d="M178-200H1600V683L178 262z" fill="url(#rightWall)" />
      <Path d="M178 262L-1200 715H1600V683z" fill={paper} />
      <Path d="M178 262L-1200 715H1600V683z" fill="url(#floor)" />
      <G stroke={paper} strokeWidth={5} strokeLinejoin="round" fill="none">
        <Path d="M-1200 712L178 259L1600 680" />
        <Path d="M178-200V259" strokeWidth={2} opacity={0.7} />
      </G>
      <Circle cx={352} cy={20} r={86} fill={sun} opacity={0.35} />
      <Ellipse cx={180} cy={320} rx={96} ry={23} fill={brand} opacity={0.22} />
      <Ellipse cx={180} cy={320} rx={74} ry={16} fill={paper} opacity={0.65} />
      <G stroke={ink} strokeWidth={1.8} strokeLinecap="round" strokeLinejoin="round">
        <Path d="M330 306c-3-15-17-19-20-33 12 0 18 8 21 16 0-14 6-26 17-31 4 16-3 29-12 38" fill={sun} />
        <Path d="M315 305h33l-5 31h-23z" fill={paper} />
        <Path d="M146 318c-1-13 6-22 18-22h22c13 0 20 8 20 17 0 8-6 11-14 11h-34c-7 0-12-2-12-6z" fill={paper} />
        <Path d="M143 299l-2-12 8 5h9l8-5-1 12c1 9-5 14-11 14s-12-5-11-14z" fill={paper} />
        <Path d="M206 312c10 1 15-4 12-12M149 301v1M159 301v1M153 306h2" fill="none" />
      </G>
    </Svg>
  );
}
