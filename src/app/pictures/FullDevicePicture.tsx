import { Circle, Path, Rect } from 'react-native-svg';
import { Scene } from '@/core/ui/pictures/Scene';

/** A device that is full to the top, and a chat that finds no room in it. */
export const FullDevicePicture = () => (
  <Scene>
    {({ paper, brand, tint, sun }) => (
      <>
        <Rect x={56} y={32} width={54} height={92} rx={9} fill={paper} />
        <Rect x={62} y={42} width={42} height={20} rx={3} fill={sun} />
        <Rect x={62} y={66} width={42} height={20} rx={3} fill={tint} />
        <Rect x={62} y={90} width={42} height={20} rx={3} fill={sun} />
        <Circle cx={83} cy={117} r={2} />
        <Path
          d="M126 62h22a6 6 0 0 1 6 6v14a6 6 0 0 1-6 6h-10l-9 8v-8h-3a6 6 0 0 1-6-6V68a6 6 0 0 1 6-6z"
          fill={brand}
        />
      </>
    )}
  </Scene>
);
