import { Circle, Path, Rect } from 'react-native-svg';
import { Scene } from '@/core/ui/pictures/Scene';

/** Two browser windows, with the chat in the front one. */
export const TwoTabsPicture = () => (
  <Scene>
    {({ paper, brand, tint, sun }) => (
      <>
        <Rect x={76} y={34} width={74} height={62} rx={7} fill={paper} />
        <Path d="M76 49V41a7 7 0 0 1 7-7h60a7 7 0 0 1 7 7v8z" fill={tint} />
        <Rect x={46} y={56} width={84} height={68} rx={7} fill={paper} />
        <Path d="M46 72v-9a7 7 0 0 1 7-7h70a7 7 0 0 1 7 7v9z" fill={sun} />
        <Circle cx={56} cy={64} r={1} />
        <Circle cx={64} cy={64} r={1} />
        <Path
          d="M68 82h40a6 6 0 0 1 6 6v14a6 6 0 0 1-6 6H86l-10 8v-8h-8a6 6 0 0 1-6-6V88a6 6 0 0 1 6-6z"
          fill={brand}
        />
      </>
    )}
  </Scene>
);
