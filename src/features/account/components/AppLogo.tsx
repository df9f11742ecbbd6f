import Svg, { Path } from 'react-native-svg';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

/** The speech bubble of the app's icon, in the app's colour. */
export function AppLogo({ size }: { size: number }) {
  const { color } = useTheme();
  return (
    <Svg width={size} height={size} viewBox="160 180 704 704" aria-label="VemoChat" role="img">
      <Path
        d="M512 196c-186 0-336 126-336 282 0 91 51 172 131 224-5 45-24 85-54 116 62-3 118-25 162-61 31 6 64 9 97 9 186 0 336-127 336-288S698 196 512 196Z"
        fill={color.primary}
      />
      <Path
        d="m380 396 132 196 132-196"
        stroke={color.primaryContrast}
        strokeWidth={72}
        strokeLinecap="round"
        strokeLinejoin="round"
        fill="none"
      />
    </Svg>
  );
}
