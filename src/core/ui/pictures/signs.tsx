/*
 * Draws round alert icons. `Sign` paints a rim, a disc and a stroked symbol in a 72-unit square,
 * and the exported components choose the theme colours and the symbol's path.
 */
import Svg, { Circle, Path } from 'react-native-svg';
import { normalize } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';

/**
 * The rim's radius of 36 fills the square, and the disc's 25 leaves 11 units of rim visible.
 */
const SIZE = normalize(72);

/** An alert's icon: a symbol on a disc with a soft rim. */
function Sign({ color, rim, mark }: { color: string; rim: string; mark: string }) {
  const { color: theme } = useTheme();
  return (
    <Svg width={SIZE} height={SIZE} viewBox="0 0 72 72">
      <Circle cx={36} cy={36} r={36} fill={rim} />
      <Circle cx={36} cy={36} r={25} fill={color} />
      <Path d={mark} stroke={theme.text[0]} strokeWidth={5} strokeLinecap="round" strokeLinejoin="round" fill="none" />
    </Svg>
  );
}

export function SuccessPicture() {
  const { secondaryGreen, secondaryGreenLight } = useTheme().color;
  return <Sign color={secondaryGreen} rim={secondaryGreenLight} mark="M25 37l8 8 15-17" />;
}

/**
 * The tiny second stroke of 0.1 becomes the dot of the exclamation mark, because round caps widen
 * it to the stroke width of 5.
 */
export function WarningPicture() {
  const { accents } = useTheme().color;
  return <Sign color={accents.secondaryTertiary} rim={accents.secondaryTertiaryLight} mark="M36 23v15M36 48v.1" />;
}
