import Svg, { Circle, Path, Rect } from 'react-native-svg';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

/** A phone that takes in something new. */
export function UpdatePicture() {
  const { color } = useTheme();
  const line = { stroke: color.text[125], strokeWidth: 3, strokeLinecap: 'round', strokeLinejoin: 'round' } as const;
  return (
    <Svg width={normalize(160)} height={normalize(140)} viewBox="0 0 160 140" fill="none">
      <Circle cx={80} cy={72} r={60} fill={color.primaryLight} />
      <Rect x={52} y={18} width={56} height={104} rx={10} fill={color.background.primary} {...line} />
      <Path d="M72 28h16" {...line} />
      <Circle cx={80} cy={72} r={19} fill={color.primaryDefault} />
      <Path d="M80 62v18M72 73l8 8 8-8" {...line} stroke={color.primaryContrast} />
      <Path d="M68 108h24" {...line} />
      <Path d="M28 46l6-6M24 60h8M132 100l-6 6M136 86h-8" {...line} />
    </Svg>
  );
}
