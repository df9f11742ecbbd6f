/*
 * Holds the drawings for empty states as functions without parameters, keyed by name. Each returns
 * a `Scene` whose child function picks the colours it needs and returns shapes in the 200 by 150
 * space. Shapes that come later are painted over earlier ones, so their order decides what is
 * hidden. `Shop`, `Calendar`, `Bubble` and `Magnifier` are subjects or parts of them, and `STAR`
 * and `HEART` are path endings that need a starting point.
 */
import { Circle, Path, Rect } from 'react-native-svg';
import { normalize } from '../sizes';
import { Scene, type PictureColors } from './Scene';

/**
 * Uses relative commands, so it goes after an `M` that names the top tip. It reaches 14 units to
 * either side and 26.5 down: after `M100 62` the star covers x 86 to 114 and y 62 to 88.5.
 */
const STAR = 'l4 9 10 1-7.500 6.700 2.200 9.800-8.700-5.200-8.700 5.200 2.200-9.800-7.500-6.700 10-1z';
/**
 * Relative as well, but it starts at the notch between the two lobes. The lower tip lies 21 units
 * below that point and the sides 16 away, so `M138 42` puts the tip at y 63.
 */
const HEART = 'c-3-9-16-9-16 2 0 8 9 13 16 19 7-6 16-11 16-19 0-11-13-11-16-2z';

/**
 * The awning's lower edge runs from x 150 back to 50 in five scallops, 18, 18, 28, 18 and 18 wide.
 * It comes after the wall, which starts at y 72, and so covers the wall's top edge.
 */
const Shop = ({ sun, paper, brand, tint }: PictureColors) => (
  <>
    <Rect x={62} y={72} width={76} height={54} rx={4} fill={paper} />
    <Path
      d="M56 56h88l6 18c0 6-4 9-9 9s-9-3-9-9c0 6-4 9-9 9s-9-3-9-9c0 6-5 9-14 9s-14-3-14-9c0 6-4 9-9 9s-9-3-9-9c0 6-4 9-9 9s-9-3-9-9z"
      fill={sun}
    />
    <Rect x={104} y={94} width={20} height={32} rx={2} fill={brand} />
    <Rect x={74} y={94} width={20} height={16} rx={2} fill={tint} />
  </>
);

/**
 * The coloured header repeats the sheet's corner radius of 8 in its own arcs, so the two have to
 * change together. It ends at y 66, and the sheet below it, down to y 124, is free for the marks
 * that callers add.
 */
const Calendar = ({ paper, brand }: PictureColors) => (
  <>
    <Rect x={62} y={44} width={76} height={80} rx={8} fill={paper} />
    <Path d="M62 66V52a8 8 0 0 1 8-8h60a8 8 0 0 1 8 8v14z" fill={brand} />
    <Path d="M80 36v14M120 36v14" />
  </>
);

/**
 * The body spans x 51 to 149 and y 50 to 110, and the tail drops to y 126 at the lower left.
 */
const Bubble = ({ fill }: { fill: string }) => (
  <Path d="M60 50h80a9 9 0 0 1 9 9v42a9 9 0 0 1-9 9H96l-18 16v-16H60a9 9 0 0 1-9-9V59a9 9 0 0 1 9-9z" fill={fill} />
);

/**
 * The handle begins about 33.9 units from the lens centre, just outside the radius of 33, and its
 * round cap reaches back inside. Painting the lens afterwards hides that end. The highlight is a
 * quarter circle of radius 20 around the same centre, (94, 78).
 */
const Magnifier = ({ paper, brand, tint }: PictureColors) => (
  <>
    <Path d="M118 102l24 24" stroke={brand} strokeWidth={9} />
    <Circle cx={94} cy={78} r={33} fill={paper} />
    <Path d="M74 78a20 20 0 0 1 20-20" stroke={tint} strokeWidth={5} />
  </>
);

/** The illustrations of empty states. Each is one object, drawn with `Scene`'s stroke and colours. */
export const emptyPictures = {
  // Mirrored around x 100: the front corner is at (100, 87), and the two flaps meet at (100, 61)
  // behind it. A change on one side needs its counterpart on the other. This picture asks for a
  // width of 200 instead of the default 180.
  box: () => (
    <Scene width={normalize(200)}>
      {({ paper, tint, brand }) => (
        <>
          <Path d="M62 74l38 13 38-13v36l-38 16-38-16z" fill={paper} />
          <Path d="M62 74L48 60l38-13 14 14z" fill={tint} />
          <Path d="M138 74l14-14-38-13-14 14z" fill={tint} />
          <Path d="M100 87v39M62 74l38-13 38 13" />
          <Path d="M100 44V30M84 42l-7-10M116 42l7-10" stroke={brand} />
        </>
      )}
    </Scene>
  ),
  // The bag widens by 6 on either side over its height of 62, so at y 106 its edges are near x
  // 61.7 and 138.3. The coloured band starts at 62 and 138 to follow that slant.
  products: () => (
    <Scene>
      {({ paper, brand, sun }) => (
        <>
          <Path d="M66 62h68l6 62H60z" fill={paper} />
          <Path d="M84 74V56c0-22 32-22 32 0v18" />
          <Path d="M62 106h76l2 18H60z" fill={brand} />
          <Circle cx={100} cy={92} r={6} fill={sun} />
        </>
      )}
    </Scene>
  ),
  // The crown's base is at y 58, one unit below the top of the head at y 57, and it is painted
  // last so that it sits on the head without a gap.
  loyalCustomers: () => (
    <Scene>
      {({ paper, brand, sun }) => (
        <>
          <Circle cx={100} cy={74} r={17} fill={paper} />
          <Path d="M66 126c0-21 14-31 34-31s34 10 34 31z" fill={brand} />
          <Path d="M83 58l-4-24 12 8 9-13 9 13 12-8-4 24z" fill={sun} />
        </>
      )}
    </Scene>
  ),
  // The notches are half circles: the arcs have radius 9 and span 18 units. Their sweep flag of 0
  // bends them into the ticket, while 1 would make them bulge outwards. The coloured stub repeats
  // the left notch so that the edges coincide.
  vouchers: () => (
    <Scene>
      {({ paper, brand, sun }) => (
        <>
          <Path d="M46 58h108v16a9 9 0 0 0 0 18v16H46V92a9 9 0 0 0 0-18z" fill={paper} />
          <Path d="M46 58h34v50H46V92a9 9 0 0 0 0-18z" fill={brand} />
          <Path d="M96 98l30-30" />
          <Circle cx={99} cy={72} r={5} fill={sun} />
          <Circle cx={124} cy={94} r={5} fill={sun} />
        </>
      )}
    </Scene>
  ),
  // The clock covers the calendar's lower right corner, and its hands meet at its centre, (132,
  // 108).
  bookingHistory: () => (
    <Scene>
      {colors => (
        <>
          <Calendar {...colors} />
          <Circle cx={132} cy={108} r={20} fill={colors.sun} />
          <Path d="M132 96v12l8 6" />
        </>
      )}
    </Scene>
  ),
  myBookings: () => (
    <Scene>
      {colors => (
        <>
          <Calendar {...colors} />
          <Path d="M84 94l11 11 21-23" stroke={colors.brand} strokeWidth={5} />
        </>
      )}
    </Scene>
  ),
  // The heart comes after the shop and overlaps the right end of the awning.
  followed: () => (
    <Scene>
      {colors => (
        <>
          <Shop {...colors} />
          <Path d={`M138 42${HEART}`} fill={colors.brand} />
        </>
      )}
    </Scene>
  ),
  favourites: () => (
    <Scene>
      {({ brand, paper, sun }) => (
        <>
          <Path d="M100 62c-8-24-46-22-46 6 0 22 26 36 46 54 20-18 46-32 46-54 0-28-38-30-46-6z" fill={brand} />
          <Path d="M68 68c0-8 5-13 12-13" stroke={paper} strokeWidth={4} />
          <Circle cx={150} cy={56} r={5} fill={sun} />
        </>
      )}
    </Scene>
  ),
  // The star ends at y 88.5, which leaves room for the two short lines at y 100 inside the bubble.
  reviews: () => (
    <Scene>
      {({ paper, sun, brand }) => (
        <>
          <Bubble fill={paper} />
          <Path d={`M100 62${STAR}`} fill={sun} />
          <Path d="M66 100h18M116 100h18" stroke={brand} />
        </>
      )}
    </Scene>
  ),
  // The lid overlaps the box by 2 units, from y 80 to 82, so no gap shows between them. The ribbon
  // crosses both and therefore follows them.
  events: () => (
    <Scene>
      {({ paper, brand, sun }) => (
        <>
          <Rect x={64} y={80} width={72} height={46} rx={4} fill={paper} />
          <Rect x={56} y={62} width={88} height={20} rx={4} fill={brand} />
          <Path d="M100 62v64" />
          <Path d="M100 62c-10-4-26-4-26-15 0-14 22-8 26 15 4-23 26-29 26-15 0 11-16 11-26 15z" fill={sun} />
        </>
      )}
    </Scene>
  ),
  businessReviews: () => (
    <Scene>
      {colors => (
        <>
          <Shop {...colors} />
          <Path d={`M138 34${STAR}`} fill={colors.brand} />
        </>
      )}
    </Scene>
  ),
  // The cross is centred on the lens at (94, 78), 12 units in each direction, so it has to move
  // along with `Magnifier`.
  searchResults: () => (
    <Scene>
      {colors => (
        <>
          <Magnifier {...colors} />
          <Path d="M82 90l24-24M82 66l24 24" stroke={colors.brand} strokeWidth={4} />
        </>
      )}
    </Scene>
  ),
  // The coloured spine is 14 wide, and its left corners use the page's radius of 6 to stay on the
  // outline.
  menuGroups: () => (
    <Scene>
      {({ paper, brand, tint, sun }) => (
        <>
          <Rect x={66} y={36} width={68} height={90} rx={6} fill={paper} />
          <Path d="M66 42a6 6 0 0 1 6-6h8v90h-8a6 6 0 0 1-6-6z" fill={brand} />
          <Path d="M92 58h30M92 74h22M92 106h30" />
          <Rect x={92} y={84} width={30} height={12} rx={3} fill={tint} />
          <Circle cx={134} cy={46} r={8} fill={sun} />
        </>
      )}
    </Scene>
  ),
  // The shackle's ends reach y 76 and the body starts at y 74. Painted second, the body hides
  // them.
  noPermission: () => (
    <Scene>
      {({ paper, brand, sun }) => (
        <>
          <Path d="M80 76V60c0-27 40-27 40 0v16" />
          <Rect x={66} y={74} width={68} height={52} rx={8} fill={brand} />
          <Circle cx={100} cy={95} r={7} fill={sun} />
          <Path d="M100 102v10" stroke={paper} strokeWidth={4} />
        </>
      )}
    </Scene>
  ),
  franchisePosts: () => (
    <Scene>
      {({ paper, brand, sun }) => (
        <>
          <Path d="M60 74h22l44-28v74L82 94H60a6 6 0 0 1-6-6v-8a6 6 0 0 1 6-6z" fill={paper} />
          <Path d="M70 94l8 30h14l-8-30z" fill={sun} />
          <Path d="M126 46h8v74h-8z" fill={brand} />
          <Path d="M146 70l10-6M148 84h12M146 98l10 6" stroke={brand} />
        </>
      )}
    </Scene>
  ),
  // `Shop` takes the colours as its one argument, so it also fits as the child function itself.
  // Elsewhere it is used as an element.
  businesses: () => <Scene>{Shop}</Scene>,
  pointOfSale: () => (
    <Scene>
      {({ paper, brand, tint, sun }) => (
        <>
          <Rect x={60} y={42} width={80} height={50} rx={6} fill={paper} />
          <Rect x={70} y={52} width={60} height={30} rx={3} fill={tint} />
          <Path d="M88 92h24v16H88z" fill={paper} />
          <Rect x={54} y={106} width={92} height={20} rx={5} fill={brand} />
          <Circle cx={132} cy={116} r={3} fill={sun} />
          <Path d="M80 72l8-9 8 6 12-12" />
        </>
      )}
    </Scene>
  ),
  // The equator and the meridians end on the globe's rim, 39 units from its centre at (96, 86): x
  // 57 to 135 and y 47 to 125. A new radius means new end points.
  nationwide: () => (
    <Scene>
      {({ paper, brand, sun }) => (
        <>
          <Circle cx={96} cy={86} r={39} fill={paper} />
          <Path d="M57 86h78M96 47c-24 22-24 56 0 78M96 47c24 22 24 56 0 78" />
          <Path d="M134 38c-11 0-17 8-17 16 0 12 17 25 17 25s17-13 17-25c0-8-6-16-17-16z" fill={brand} />
          <Circle cx={134} cy={55} r={5} fill={sun} />
        </>
      )}
    </Scene>
  ),
  hotPlaces: () => (
    <Scene>
      {({ paper, brand, sun }) => (
        <>
          <Path d="M100 32c-25 0-40 18-40 38 0 28 40 56 40 56s40-28 40-56c0-20-15-38-40-38z" fill={brand} />
          <Path
            d="M101 46c2 12 18 15 18 31 0 10-8 17-18 17s-19-7-19-18c0-7 4-11 7-15 1 5 3 7 6 8 0-8 1-16 6-23z"
            fill={sun}
          />
          <Path d="M100 94c-5 0-8-4-8-8s5-6 8-11c3 5 8 7 8 11s-3 8-8 8z" fill={paper} />
        </>
      )}
    </Scene>
  ),
  // The open basket path is still filled, as if a line joined its ends. The coin lies over the
  // rail at y 60, and the stroke on it forms a P with a stem at x 104 and a bowl of radius 5.
  pointMall: () => (
    <Scene>
      {({ paper, brand, sun }) => (
        <>
          <Path d="M52 48h14l12 52h54l12-40H70" fill={paper} />
          <Path d="M52 48h14l12 52h54" />
          <Circle cx={86} cy={116} r={8} fill={brand} />
          <Circle cx={124} cy={116} r={8} fill={brand} />
          <Circle cx={108} cy={54} r={17} fill={sun} />
          <Path d="M104 63V46h6a5 5 0 0 1 0 10h-6" />
        </>
      )}
    </Scene>
  ),
  // The front bubble is painted second and overlaps the other one. Its dots are centred on the
  // body, at x 86 and y 90, not counting the tail.
  customerChats: () => (
    <Scene>
      {({ paper, brand, sun }) => (
        <>
          <Path
            d="M84 38h58a8 8 0 0 1 8 8v32a8 8 0 0 1-8 8h-6v14L120 86H84a8 8 0 0 1-8-8V46a8 8 0 0 1 8-8z"
            fill={brand}
          />
          <Path
            d="M58 68h56a8 8 0 0 1 8 8v28a8 8 0 0 1-8 8H82l-16 14v-14h-8a8 8 0 0 1-8-8V76a8 8 0 0 1 8-8z"
            fill={paper}
          />
          <Circle cx={70} cy={90} r={4} fill={sun} />
          <Circle cx={86} cy={90} r={4} fill={sun} />
          <Circle cx={102} cy={90} r={4} fill={sun} />
        </>
      )}
    </Scene>
  ),
  // The layers go from back to front. The folder's front starts at y 78 and covers the lower part
  // of the sheet, which makes the sheet look tucked in, so its text lines stay above that at y 52
  // and 64.
  memoFolder: () => (
    <Scene>
      {({ paper, brand, tint }) => (
        <>
          <Path d="M54 52a6 6 0 0 1 6-6h24l10 12h46a6 6 0 0 1 6 6v20H54z" fill={tint} />
          <Rect x={74} y={38} width={52} height={60} rx={4} fill={paper} />
          <Path d="M84 52h32M84 64h22" />
          <Path d="M48 78h104l-8 42a6 6 0 0 1-6 5H62a6 6 0 0 1-6-5z" fill={brand} />
        </>
      )}
    </Scene>
  ),
  // Two rows 22 units apart: the ticks start at y 82 and 104, with their lines at y 83 and 105.
  planner: () => (
    <Scene>
      {colors => (
        <>
          <Calendar {...colors} />
          <Path d="M76 82l4 4 7-8M76 104l4 4 7-8" stroke={colors.brand} />
          <Path d="M98 83h28M98 105h20" />
        </>
      )}
    </Scene>
  ),
  // The hills end in the card's own bottom corners, with the same radius of 7, so the fill does
  // not stick out.
  images: () => (
    <Scene>
      {({ paper, brand, tint, sun }) => (
        <>
          <Rect x={72} y={36} width={76} height={64} rx={7} fill={tint} />
          <Rect x={52} y={52} width={88} height={72} rx={7} fill={paper} />
          <Path d="M52 112l26-28 20 20 12-12 30 26a7 7 0 0 1-7 6H59a7 7 0 0 1-7-7z" fill={brand} />
          <Circle cx={114} cy={74} r={8} fill={sun} />
        </>
      )}
    </Scene>
  ),
  search: () => (
    <Scene>
      {colors => (
        <>
          <Magnifier {...colors} />
          <Path d="M84 90h20M84 78h20" />
          <Circle cx={146} cy={60} r={5} fill={colors.sun} />
        </>
      )}
    </Scene>
  ),
} as const;

/**
 * Follows the keys of the object, so adding or renaming a picture changes the names that type
 * check.
 */
export type EmptyPicture = keyof typeof emptyPictures;
