import Svg, { Circle, Path, Rect } from 'react-native-svg';
import { useTheme } from '../theme/ThemeProvider';

interface PlaceholderProps {
  width: number | string;
  height: number | string;
}

/** The placeholder for a missing picture. */
export function MissingPicture({ width, height }: PlaceholderProps) {
  const { color } = useTheme();
  return (
    <Svg width={width} height={height} viewBox="0 0 48 48">
      <Rect x={5} y={9} width={38} height={30} rx={5} fill="none" stroke={color.interface[40]} strokeWidth={2.5} />
      <Circle cx={32} cy={19} r={3.5} fill={color.interface[40]} />
      <Path
        d="M7 35l11-13 9 9 5-5 9 9"
        fill="none"
        stroke={color.interface[40]}
        strokeWidth={2.5}
        strokeLinejoin="round"
      />
    </Svg>
  );
}

/** A person without a picture of their own. One path, since a list draws many of them. */
export function DefaultAvatar({ width, height }: PlaceholderProps) {
  const { color } = useTheme();
  return (
    <Svg width={width} height={height} viewBox="0 0 48 48">
      <Path
        d="M15.500 19a8.500 8.500 0 1 0 17 0a8.500 8.500 0 1 0-17 0zM7 48c0-11.500 7-18 17-18s17 6.500 17 18z"
        fill={color.interface[0]}
      />
    </Svg>
  );
}
