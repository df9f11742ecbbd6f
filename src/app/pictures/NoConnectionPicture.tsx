import { Circle, Path } from 'react-native-svg';
import { Scene } from '@/core/ui/pictures/Scene';

/** A cloud with a broken cable. */
export const NoConnectionPicture = () => (
  <Scene>
    {({ paper, brand, sun }) => (
      <>
        <Path d="M74 88a18 18 0 0 1-2-36 27 27 0 0 1 51-5 21 21 0 0 1 4 41z" fill={paper} />
        <Path d="M100 88v8c0 5-3 7-8 7" />
        <Path d="M78 124h12c6 0 10-3 10-8" />
        <Path d="M106 100l8-5M107 108l10 3" stroke={brand} />
        <Circle cx={70} cy={124} r={7} fill={sun} />
      </>
    )}
  </Scene>
);
