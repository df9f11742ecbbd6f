import Svg, { Circle, Path, Rect } from 'react-native-svg';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

function useInk() {
  const { color } = useTheme();
  return {
    color,
    line: { stroke: color.text[125], strokeWidth: 3, strokeLinecap: 'round', strokeLinejoin: 'round' } as const,
  };
}

/** A speech bubble under repair. */
export function RepairPicture() {
  const { color, line } = useInk();
  return (
    <Svg width={normalize(180)} height={normalize(150)} viewBox="0 0 180 150" fill="none">
      <Circle cx={90} cy={76} r={64} fill={color.primaryLight} />
      <Path
        d="M90 34c-31 0-54 18-54 41 0 14 8 26 21 33l-5 18 21-11c5 1 11 2 17 2 31 0 54-18 54-42S121 34 90 34Z"
        fill={color.background.primary}
        {...line}
      />
      <Path
        d="M108 58a12 12 0 0 0-16 14l-20 20a6 6 0 0 0 8 8l20-20a12 12 0 0 0 14-16l-8 8-6-2-2-6 10-6Z"
        fill={color.primaryDefault}
        {...line}
      />
      <Path d="M24 40l8 4M20 56h8M156 40l-8 4M160 56h-8" {...line} />
    </Svg>
  );
}

/** The fence around the work. */
export function FencePicture() {
  const { color, line } = useInk();
  return (
    <Svg width={normalize(110)} height={normalize(70)} viewBox="0 0 110 70" fill="none">
      <Path d="M22 20v44M88 20v44M12 64h20M78 64h20" {...line} />
      <Rect x={8} y={18} width={94} height={22} rx={4} fill={color.secondaryYellow} {...line} />
      <Path d="M28 40l14-22M52 40l14-22M76 40l14-22" {...line} />
    </Svg>
  );
}

/** A cup for those who wait. */
export function CupPicture() {
  const { color, line } = useInk();
  return (
    <Svg width={normalize(80)} height={normalize(70)} viewBox="0 0 80 70" fill="none">
      <Path d="M14 28h40v20a14 14 0 0 1-14 14H28a14 14 0 0 1-14-14V28Z" fill={color.primaryLight} {...line} />
      <Path d="M54 32h6a8 8 0 0 1 0 16h-6M26 20c-4-6 4-8 0-14M40 20c-4-6 4-8 0-14" {...line} />
    </Svg>
  );
}
