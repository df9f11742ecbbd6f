/*
 * Draws the pictures of the welcome as SVG, one component for each image name. The width goes only
 * to the surrounding scene, which hands its colours to a function that returns the shapes. The
 * shapes keep to fixed coordinates, so they don't have to be worked out again for another size.
 * Later shapes cover earlier ones, which makes their order part of the picture.
 */
import { Circle, G, Path, Rect } from 'react-native-svg';
import { Scene } from '@/core/ui/pictures/Scene';

interface PictureProps {
  width: number;
}

/**
 * Path data for strokes that stand for text, one per width and 9 units apart. `lines(84, 45, 18,
 * 12)` gives `M84 45h18M84 54h12`.
 */
const lines = (x: number, y: number, ...widths: number[]) =>
  widths.map((width, row) => `M${x} ${y + row * 9}h${width}`).join('');

/** A speech bubble whose tail points down, to the left or to the right. */
const Bubble = ({ x, y, fill, isLeft }: { x: number; y: number; fill: string; isLeft: boolean }) => (
  <Path
    d={
      isLeft
        ? `M${x + 8} ${y}h56a8 8 0 0 1 8 8v22a8 8 0 0 1-8 8H${x + 22}l-12 11v-11h-2a8 8 0 0 1-8-8v-22a8 8 0 0 1 8-8z`
        : `M${x + 8} ${y}h56a8 8 0 0 1 8 8v22a8 8 0 0 1-8 8h-2v11l-12-11h-42a8 8 0 0 1-8-8v-22a8 8 0 0 1 8-8z`
    }
    fill={fill}
  />
);

/**
 * `x` and `y` are the centre of the head. The shoulders begin 14 below it, which leaves a gap of 3
 * under the head's radius of 11, and end 34 below it.
 */
const Person = ({ x, y, fill, head }: { x: number; y: number; fill: string; head: string }) => (
  <G>
    <Path d={`M${x - 17} ${y + 34}c0-14 7-20 17-20s17 6 17 20z`} fill={fill} />
    <Circle cx={x} cy={y} r={11} fill={head} />
  </G>
);

/**
 * `x` and `y` are the tip, so a pin is placed by the spot it points at. With the tip at (106, 88)
 * the hole is centred at (106, 57) and the top reaches y 40.
 */
const Pin = ({ x, y, fill, hole }: { x: number; y: number; fill: string; hole: string }) => (
  <G>
    <Path d={`M${x} ${y}c-12-15-17-22-17-31a17 17 0 0 1 34 0c0 9-5 16-17 31z`} fill={fill} />
    <Circle cx={x} cy={y - 31} r={6} fill={hole} />
  </G>
);

/** What each page of the welcome shows, in the hand of the app's other pictures. */
export const onBoardingPictures = {
  // The globe comes first, so that the head of the middle person covers the point at (100, 98)
  // where its curved lines meet.
  img_onboarding_1: ({ width }: PictureProps) => (
    <Scene width={width}>
      {({ paper, sun, brand, tint }) => (
        <>
          <Circle cx={100} cy={62} r={36} fill={paper} />
          <Path d="M64 62h72M100 26c-22 20-22 52 0 72M100 26c22 20 22 52 0 72" stroke={brand} />
          <Person x={58} y={88} fill={sun} head={paper} />
          <Person x={142} y={88} fill={tint} head={paper} />
          <Person x={100} y={94} fill={brand} head={paper} />
        </>
      )}
    </Scene>
  ),
  // The coloured band repeats the sheet's upper corners with the same radius of 8. The two text
  // strokes are separate calls because they stand 20 apart, level with the ticks, and not the 9 of
  // `lines`.
  img_onboarding_2: ({ width }: PictureProps) => (
    <Scene width={width}>
      {({ paper, sun, brand }) => (
        <>
          <Rect x={50} y={38} width={84} height={86} rx={8} fill={paper} />
          <Path d="M50 60V46a8 8 0 0 1 8-8h68a8 8 0 0 1 8 8v14z" fill={brand} />
          <Path d="M70 30v14M114 30v14" />
          <Path d="M62 76l5 5 9-10M62 96l5 5 9-10" stroke={brand} strokeWidth={4} />
          <Path d={`${lines(86, 78, 34)}${lines(86, 98, 26)}`} />
          <Circle cx={138} cy={106} r={20} fill={sun} />
          <Path d="M138 94v12l8 6" />
        </>
      )}
    </Scene>
  ),
  // The tinted panel uses the fold corners of the sheet's outline, such as (80, 50) and (120, 64).
  // Moving a fold means changing both paths.
  img_onboarding_3: ({ width }: PictureProps) => (
    <Scene width={width}>
      {({ paper, sun, brand, tint }) => (
        <>
          <Path d="M44 62l36-12 40 14 36-12v58l-36 14-40-14-36 14z" fill={paper} />
          <Path d="M80 50l40 14v60l-40-14z" fill={tint} />
          <Path d="M54 96c16-14 26 6 42-6s26 2 48-14" stroke={brand} strokeDasharray="5 6" />
          <Pin x={106} y={88} fill={brand} hole={paper} />
          <Pin x={62} y={94} fill={sun} hole={paper} />
        </>
      )}
    </Scene>
  ),
  // The bubbles take the upper left and the lower right, and the two bent arrows fill the corners
  // left free.
  img_onboarding_4: ({ width }: PictureProps) => (
    <Scene width={width}>
      {({ paper, sun, brand }) => (
        <>
          <Bubble x={40} y={30} fill={paper} isLeft />
          <Path d="M56 58l9-18 9 18M60 51h10" stroke={brand} strokeWidth={3.6} />
          <Path d={lines(84, 45, 18, 12)} />
          <Bubble x={88} y={78} fill={sun} isLeft={false} />
          <Path d="M103 90h18M112 86v4M106 104c6-2 11-7 12-14M108 95c3 5 7 8 12 9" strokeWidth={3} />
          <Path d={lines(130, 92, 18, 12)} />
          <Path d="M130 40c12 2 18 10 18 22M142 56l6 7 6-7" stroke={paper} strokeWidth={3.6} />
          <Path d="M70 112c-12-2-18-10-18-20M46 98l6-7 6 7" stroke={paper} strokeWidth={3.6} />
        </>
      )}
    </Scene>
  ),
  // The awning is drawn over the top edge of the wall. Its lower edge runs from right to left in
  // scallops of 20, 26, 26 and 20, which add up to the 92 between x 130 and 38.
  img_onboarding_5: ({ width }: PictureProps) => (
    <Scene width={width}>
      {({ paper, sun, brand, tint }) => (
        <>
          <Rect x={48} y={70} width={72} height={54} rx={4} fill={paper} />
          <Path
            d="M44 54h80l6 17c0 6-5 9-10 9s-10-3-10-9c0 6-5 9-13 9s-13-3-13-9c0 6-5 9-13 9s-13-3-13-9c0 6-4 9-10 9s-10-3-10-9z"
            fill={sun}
          />
          <Rect x={88} y={92} width={20} height={32} rx={2} fill={brand} />
          <Rect x={58} y={92} width={20} height={16} rx={2} fill={tint} />
          <Rect x={128} y={66} width={32} height={58} rx={6} fill={paper} />
          <Path d="M134 84h20v12h-12l-5 5v-5h-3z" fill={brand} />
          <Path d="M141 117h6" />
        </>
      )}
    </Scene>
  ),
  // The hills start and end on the lower corners of the inner frame, (54, 102) and (146, 102), so
  // they have to move with it.
  img_extra_image_on_boarding_3: ({ width }: PictureProps) => (
    <Scene width={width}>
      {({ paper, sun, brand, tint }) => (
        <>
          <Rect x={42} y={24} width={116} height={102} rx={12} fill={paper} />
          <Rect x={54} y={36} width={92} height={66} rx={6} fill={tint} />
          <Circle cx={124} cy={54} r={9} fill={sun} />
          <Path d="M54 102V90l24-26 22 24 14-12 32 26z" fill={brand} />
          <Path d="M70 114h30" />
        </>
      )}
    </Scene>
  ),
};
