import Svg, { Path, Rect } from 'react-native-svg';
import { Scene, usePictureColors } from '@/core/ui/pictures/Scene';
import { normalize } from '@/core/ui/sizes';

/** A speech bubble under repair. */
export const RepairPicture = () => (
  <Scene>
    {({ paper, brand }) => (
      <>
        <Path
          d="M60 36h80a10 10 0 0 1 10 10v50a10 10 0 0 1-10 10H94l-18 18v-18H60a10 10 0 0 1-10-10V46a10 10 0 0 1 10-10z"
          fill={paper}
        />
        <Path d="M117 55a13 13 0 0 0-17 16L82 89a6 6 0 0 0 8 8l18-18a13 13 0 0 0 16-17l-8 8-7-2-2-7z" fill={brand} />
      </>
    )}
  </Scene>
);

function useLine() {
  const colors = usePictureColors();
  return {
    ...colors,
    line: { stroke: colors.ink, strokeWidth: 2.6, strokeLinecap: 'round', strokeLinejoin: 'round' } as const,
  };
}

/** A construction barrier. */
export function FencePicture() {
  const { line, sun } = useLine();
  return (
    <Svg width={normalize(100)} height={normalize(64)} viewBox="0 0 110 70" fill="none">
      <Path d="M22 20v44M88 20v44M12 64h20M78 64h20" {...line} />
      <Rect x={8} y={18} width={94} height={22} rx={4} fill={sun} {...line} />
      <Path d="M28 40l14-22M52 40l14-22M76 40l14-22" {...line} />
    </Svg>
  );
}

/** A steaming cup. */
export function CupPicture() {
  const { line, tint } = useLine();
  return (
    <Svg width={normalize(72)} height={normalize(64)} viewBox="0 0 80 70" fill="none">
      <Path d="M14 28h40v20a14 14 0 0 1-14 14H28a14 14 0 0 1-14-14V28Z" fill={tint} {...line} />
      <Path d="M54 32h6a8 8 0 0 1 0 16h-6M26 20c-4-6 4-8 0-14M40 20c-4-6 4-8 0-14" {...line} />
    </Svg>
  );
}
