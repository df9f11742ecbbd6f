import { Circle, Path, Rect } from 'react-native-svg';
import { Scene } from '@/core/ui/pictures/Scene';

/** A phone with a download arrow. */
export const UpdatePicture = () => (
  <Scene>
    {({ paper, brand }) => (
      <>
        <Rect x={73} y={26} width={54} height={102} rx={10} fill={paper} />
        <Path d="M94 36h12M92 118h16" />
        <Circle cx={100} cy={76} r={18} fill={brand} />
        <Path d="M100 67v17M92.500 77l7.500 7.500 7.500-7.500" stroke={paper} />
      </>
    )}
  </Scene>
);
