import { Path, Rect } from 'react-native-svg';
import { Scene } from '@/core/ui/pictures/Scene';

/** A ticked ballot on its way into the box. */
export const BallotPicture = () => (
  <Scene>
    {({ paper, tint, brand, sun }) => (
      <>
        <Path d="M62 82l10-14h56l10 14z" fill={tint} />
        <Rect x={82} y={30} width={36} height={45} rx={3} fill={paper} />
        <Path d="M91 52l7 7 12-15" stroke={brand} />
        <Path d="M76 75h48" />
        <Rect x={62} y={82} width={76} height={44} rx={3} fill={paper} />
        <Rect x={86} y={97} width={28} height={13} rx={3} fill={sun} />
      </>
    )}
  </Scene>
);
