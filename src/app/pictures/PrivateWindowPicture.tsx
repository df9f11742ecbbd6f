import { Circle, Path, Rect } from 'react-native-svg';
import { Scene } from '@/core/ui/pictures/Scene';

/** A browser's window with a mask. */
export const PrivateWindowPicture = () => (
  <Scene>
    {({ paper, brand, tint }) => (
      <>
        <Rect x={52} y={36} width={96} height={84} rx={7} fill={paper} />
        <Path d="M52 54v-11a7 7 0 0 1 7-7h82a7 7 0 0 1 7 7v11z" fill={tint} />
        <Circle cx={62} cy={45} r={1} />
        <Circle cx={70} cy={45} r={1} />
        <Path
          d="M70 76c10-5 20-4 30 1 10-5 20-6 30-1 1 16-5 25-14 25-8 0-11-8-16-8s-8 8-16 8c-9 0-15-9-14-25z"
          fill={brand}
        />
        <Circle cx={86} cy={86} r={4.5} fill={paper} />
        <Circle cx={114} cy={86} r={4.5} fill={paper} />
      </>
    )}
  </Scene>
);
