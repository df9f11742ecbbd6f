// Draws the pictures of the stamp cards into assets/images/stamps. Run it after changing one:
//   npx tsx scripts/drawStampThemes.ts
// Each has a paper with a pattern, which lies behind the cells of a card, and a small one to choose it by.
import { mkdir } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import sharp from 'sharp';

/**
 * Resolved from the script's own place, so it may be started from any folder.
 */
const target = fileURLToPath(new URL('../assets/images/stamps', import.meta.url));

/** As wide as a card on a phone, in design points. */
const [WIDTH, HEIGHT] = [344, 200];

/** Every figure is drawn in a square of 48, with the colours of its theme. */
interface Colors {
  /**
   * Fills the whole background. Figures also use it for what should look cut out of them, such as
   * the cat's eyes.
   */
  paper: string;
  /**
   * Fills the hill. No figure asks for it by this name, but `pattern` hands it to them as their
   * `soft`.
   */
  wave: string;
  soft: string;
  /**
   * Shows in the small picture only, because `pattern` puts `soft` in its place.
   */
  strong: string;
}
/**
 * Gives bare SVG elements with no document around them, so that `place` can put one drawing
 * anywhere at any size. They should be centred near (24, 24), the point that `place` turns and
 * scales them about.
 */
type Figure = (colors: Colors) => string;

const cup: Figure = ({ soft, strong }) =>
  `<path d="M9 18h25v12a10 10 0 0 1-10 10h-5A10 10 0 0 1 9 30z" fill="${strong}"/>
   <path d="M34 21h3a5 5 0 0 1 0 11h-3" fill="none" stroke="${strong}" stroke-width="3"/>
   <path d="M16 13c-2-3 2-4 0-7M22 13c-2-3 2-4 0-7M28 13c-2-3 2-4 0-7" fill="none" stroke="${soft}" stroke-width="2.5" stroke-linecap="round"/>`;
const bean: Figure = ({ soft, paper }) =>
  `<ellipse cx="24" cy="24" rx="11" ry="15" transform="rotate(35 24 24)" fill="${soft}"/>
   <path d="M32 13c-8 4-3 14-16 22" fill="none" stroke="${paper}" stroke-width="2.5"/>`;
/**
 * The sticks come first, so that the bowl, which begins at y = 23, covers their ends at y = 24.
 */
const bowl: Figure = ({ soft, strong }) =>
  `<path d="M30 6 20 24M37 8 25 24" stroke="${soft}" stroke-width="3" stroke-linecap="round"/>
   <path d="M6 23h36c0 9-5 14-10 16v3H16v-3C11 37 6 32 6 23z" fill="${strong}"/>
   <path d="M11 28c3 3 6 3 9 0s6-3 9 0 6 3 8 0" fill="none" stroke="${soft}" stroke-width="2.5" stroke-linecap="round"/>`;
const leaf: Figure = ({ soft, paper }) =>
  `<path d="M10 38C8 20 20 9 39 10c1 19-10 31-29 28z" fill="${soft}"/>
   <path d="M12 36 31 18" stroke="${paper}" stroke-width="2.5" stroke-linecap="round"/>`;
const gift: Figure = ({ soft, strong }) =>
  `<rect x="9" y="22" width="30" height="19" rx="2" fill="${strong}"/><rect x="6" y="15" width="36" height="8" rx="2" fill="${strong}"/>
   <path d="M24 15v26" stroke="${soft}" stroke-width="5"/>
   <path d="M24 15c-9 0-12-9-6-9 4 0 6 5 6 9 0-4 2-9 6-9 6 0 3 9-6 9z" fill="none" stroke="${soft}" stroke-width="3"/>`;
const balloon: Figure = ({ soft }) =>
  `<ellipse cx="24" cy="17" rx="10" ry="12" fill="${soft}"/><path d="M24 29c-4 5 4 8 0 14" fill="none" stroke="${soft}" stroke-width="2" stroke-linecap="round"/>`;
const moon: Figure = ({ strong }) => `<path d="M31 7a18 18 0 1 0 9 25A16 16 0 0 1 31 7z" fill="${strong}"/>`;
const lantern: Figure = ({ soft, paper }) =>
  `<path d="M24 4v6M24 38v7" stroke="${soft}" stroke-width="2.5" stroke-linecap="round"/><rect x="17" y="9" width="14" height="4" rx="1" fill="${soft}"/>
   <ellipse cx="24" cy="24" rx="15" ry="11" fill="${soft}"/><rect x="17" y="35" width="14" height="4" rx="1" fill="${soft}"/>
   <path d="M24 13v22M17 15c-3 6-3 12 0 18M31 15c3 6 3 12 0 18" fill="none" stroke="${paper}" stroke-width="1.8"/>`;
const cat: Figure = ({ soft, strong, paper }) =>
  `<path d="M9 8l9 7a22 22 0 0 1 12 0l9-7 2 17c0 10-8 16-17 16S7 35 7 25z" fill="${strong}"/>
   <circle cx="18" cy="25" r="2.5" fill="${paper}"/><circle cx="30" cy="25" r="2.5" fill="${paper}"/>
   <path d="M20 30.5c0 3 4 3 4 0 0 3 4 3 4 0" fill="none" stroke="${soft}" stroke-width="2.2" stroke-linecap="round"/>`;
const paw: Figure = ({ soft }) =>
  `<ellipse cx="24" cy="31" rx="9" ry="7.5" fill="${soft}"/><circle cx="11" cy="22" r="4" fill="${soft}"/>
   <circle cx="19" cy="14" r="4.4" fill="${soft}"/><circle cx="29" cy="14" r="4.4" fill="${soft}"/><circle cx="37" cy="22" r="4" fill="${soft}"/>`;
const pizza: Figure = ({ soft, strong, paper }) =>
  `<path d="M7 13c11-7 23-7 34 0L24 43z" fill="${strong}"/><path d="M7 13c11-7 23-7 34 0" fill="none" stroke="${soft}" stroke-width="5" stroke-linecap="round"/>
   <circle cx="19" cy="20" r="3" fill="${paper}"/><circle cx="29" cy="22" r="3" fill="${paper}"/><circle cx="24" cy="31" r="2.6" fill="${paper}"/>`;
const tomato: Figure = ({ soft, strong }) =>
  `<path d="M24 15c7-4 16 0 16 11 0 9-7 15-16 15S8 35 8 26c0-11 9-15 16-11z" fill="${soft}"/>
   <path d="M24 15l-8-3M24 15l8-3M24 15V7" stroke="${strong}" stroke-width="3" stroke-linecap="round"/>`;
const microphone: Figure = ({ soft, strong }) =>
  `<path d="M20 25 9 41" stroke="${soft}" stroke-width="7" stroke-linecap="round"/><circle cx="28" cy="17" r="11" fill="${strong}"/>
   <path d="M19 14l12 12" stroke="${soft}" stroke-width="2.5"/>`;
const note: Figure = ({ soft }) =>
  `<path d="M17 35V12l20-5v23" fill="none" stroke="${soft}" stroke-width="4" stroke-linejoin="round"/>
   <ellipse cx="12.5" cy="36" rx="6" ry="5" fill="${soft}"/><ellipse cx="32.5" cy="31" rx="6" ry="5" fill="${soft}"/>`;
const headphones: Figure = ({ soft, strong }) =>
  `<path d="M9 30v-5a15 15 0 0 1 30 0v5" fill="none" stroke="${soft}" stroke-width="4"/>
   <rect x="5" y="26" width="10" height="15" rx="4" fill="${strong}"/><rect x="33" y="26" width="10" height="15" rx="4" fill="${strong}"/>`;
const ball: Figure = ({ soft, strong, paper }) =>
  `<path d="M24 3v9" stroke="${soft}" stroke-width="3" stroke-linecap="round"/><circle cx="24" cy="27" r="16" fill="${strong}"/>
   <path d="M8 27h32M11 18h26M11 36h26M24 11v32M16 13c-5 9-5 19 0 28M32 13c5 9 5 19 0 28" fill="none" stroke="${paper}" stroke-width="1.6"/>`;
/**
 * The outline has the colour of the fill, so its round joins only blunt the points.
 */
const star: Figure = ({ soft }) =>
  `<path d="M24 6l5 12 13 1-10 8 3 13-11-7-11 7 3-13-10-8 13-1z" fill="${soft}" stroke="${soft}" stroke-width="2" stroke-linejoin="round"/>`;
const heart: Figure = ({ strong }) =>
  `<path d="M24 41C9 31 6 24 7 17c2-10 13-10 17-2 4-8 15-8 17 2 1 7-2 14-17 24z" fill="${strong}"/>`;
const fish: Figure = ({ soft, strong, paper }) =>
  `<path d="M5 24c7-12 21-13 29-2l9-8v20l-9-8C26 37 12 36 5 24z" fill="${strong}"/><circle cx="14" cy="22" r="2.4" fill="${paper}"/>
   <path d="M21 17c3 4 3 9 0 13" fill="none" stroke="${soft}" stroke-width="2.5" stroke-linecap="round"/>`;
const roll: Figure = ({ soft, paper }) =>
  `<circle cx="24" cy="24" r="14" fill="${soft}"/><circle cx="24" cy="24" r="9.5" fill="${paper}"/><circle cx="24" cy="24" r="4" fill="${soft}"/>`;
const cone: Figure = ({ soft, strong }) =>
  `<path d="M13 23h22L24 45z" fill="${soft}"/><path d="M11 22a13 13 0 0 1 26 0c0 4-5 4-6.5 1-1.5 4-5 4-6.5 0-1.5 4-5 4-6.5 0-1.5 3-6.5 3-6.5-1z" fill="${strong}"/>`;
const cherry: Figure = ({ soft }) =>
  `<circle cx="15" cy="34" r="7.5" fill="${soft}"/><circle cx="33" cy="33" r="7.5" fill="${soft}"/>
   <path d="M15 27C18 16 25 10 33 7c-3 6-2 12 0 19" fill="none" stroke="${soft}" stroke-width="2.5" stroke-linecap="round"/>`;

interface Theme {
  /** The folder of the large picture. */
  folder: string;
  /** What both files are called after. */
  name: string;
  /**
   * The small picture shows `main` once, large and in the middle, with `second` four times around
   * it. The pattern takes turns between them.
   */
  figures: [main: Figure, second: Figure];
  colors: Colors;
}

/**
 * Colours are told apart by position alone: paper, wave, soft, strong. The type allows a list of
 * any length and `!` checks nothing when run, so each list must hold all four, or `undefined` ends
 * up as a fill.
 */
const theme = (
  name: string,
  figures: Theme['figures'],
  [paper, wave, soft, strong]: string[],
  folder = name,
): Theme => ({
  folder,
  name,
  figures,
  colors: { paper: paper!, wave: wave!, soft: soft!, strong: strong! },
});

/**
 * Names and folders become paths, so whatever loads the pictures has to spell them the same way.
 * The last argument parts the two: `restaurant_7` goes to
 * `restautant_7/images/bg_restaurant_7.png`, and its small picture to
 * `bg_stamp_small_restaurant_7.png`. Renaming a theme leaves its old files behind, as nothing is
 * deleted here.
 */
const themes: Theme[] = [
  theme('default', [heart, star], ['#EEE7FE', '#DDD0FB', '#C3AEF6', '#8653F5']),
  theme('restaurant_1', [cup, bean], ['#F7EDE3', '#EBD9C6', '#D3B595', '#8A5A34']),
  theme('restaurant_2', [bowl, leaf], ['#E9F3E4', '#D3E7C9', '#A9CF98', '#4E8A3A']),
  theme('other_1', [gift, balloon], ['#E3F1FD', '#C9E3FA', '#97C8F2', '#1F7BC8']),
  theme('festival_mid_autumn_1', [moon, lantern], ['#FFF0D6', '#FFDFAA', '#F7B568', '#D9731A']),
  theme('animal_cat_1', [cat, paw], ['#FDE9EC', '#F9D0D7', '#F0A5B2', '#C4526A']),
  theme('restaurant_5', [pizza, tomato], ['#FDEAE0', '#F9D2BF', '#EFA283', '#CF5730']),
  theme('karaoke_1', [microphone, note], ['#FBE6F6', '#F3CCEA', '#DF9BD0', '#A63A90']),
  theme('karaoke_2', [headphones, note], ['#E2F4F3', '#C3E7E5', '#8CCDCA', '#1C8580']),
  theme('karaoke_3', [ball, star], ['#E6E9FB', '#CDD3F6', '#A0ABEA', '#4254BD']),
  theme('restaurant_7', [fish, roll], ['#E2F1F6', '#C5E2EC', '#8FC4D6', '#22738F'], 'restautant_7'),
  theme('restaurant_8', [cone, cherry], ['#FFF3DF', '#FDE0DC', '#F3B0AE', '#D0606A'], 'restautant_8'),
];

/**
 * SVG applies these steps from right to left: the square's centre moves to the origin, is scaled
 * and turned there, and only then goes to (x, y). So x and y name the middle of the figure, and a
 * size of 112 scales it by 112 / 48, about 2.33. In another order the figure would swing away from
 * its place.
 */
const place = (figure: Figure, colors: Colors, x: number, y: number, size: number, turn = 0) =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${size / 48}) translate(-24 -24)">${figure(colors)}</g>`;

/** A hill at the bottom, between what stands behind and before it. */
const frame = ({ paper, wave }: Colors, behind: string, before: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${WIDTH} ${HEIGHT}">
    <rect width="${WIDTH}" height="${HEIGHT}" fill="${paper}"/>${behind}
    <path d="M0 138c60-34 112 26 178 4s104-38 166-10v68H0z" fill="${wave}"/>${before}</svg>`;

/** In rows, every second one shifted, like wrapping paper. The strong colour would disturb the cells that lie above. */
function pattern({ colors, figures: [main, second] }: Theme) {
  // Each role moves one colour down: what a cup draws in `strong` turns from #8A5A34 to #D3B595,
  // its `soft`, and its steam takes `wave`. Both are read from `colors`, which stays as it is for
  // `frame`.
  const quiet = { ...colors, strong: colors.soft, soft: colors.wave };
  const figures: string[] = [];
  for (let row = 0; row < 4; row++) {
    for (let column = 0; column < 8; column++) {
      // `row >> 1` is 0 for the first two rows and 1 for the last two. Rows 0 and 1 thus begin
      // with the main figure, rows 2 and 3 with the second, and the same place two rows down holds
      // the other one.
      const isMain = (column + (row >> 1)) % 2 === 0;
      // Even rows run from x = 10 to 360, odd ones from -15 to 335, so figures reach both edges of
      // the 344 points. The rows lie at y = 12, 52, 92 and 132.
      const [x, y] = [column * 50 - (row % 2) * 25 + 10, row * 40 + 12];
      figures.push(isMain ? place(main, quiet, x, y, 28, -12) : place(second, quiet, x, y, 26, 14));
    }
  }
  // Given as `behind`, so the hill is painted over parts of the last row.
  return frame(colors, figures.join(''), '');
}

/**
 * The rows hold x, y, size and turn. All figures are given as `before`, so they stand in front of
 * the hill, and in the theme's full colours, since no cells have to be read above them.
 */
function emblem({ colors, figures: [main, second] }: Theme) {
  const besides = [
    [62, 58, 44, -16],
    [282, 62, 44, 14],
    [92, 150, 34, 18],
    [256, 148, 34, -14],
  ].map(([x, y, size, turn]) => place(second, colors, x!, y!, size!, turn));
  return frame(colors, '', [...besides, place(main, colors, WIDTH / 2, HEIGHT / 2, 112)].join(''));
}

/**
 * An SVG is rendered at one pixel a unit at a density of 72, so the density grows with the width:
 * 216 for 1032 pixels, 72 for 344. The drawing is then sharp before `resize`, which would blur it
 * if it had to enlarge it.
 */
async function write(file: string, drawing: string, width: number) {
  const path = join(target, file);
  await mkdir(dirname(path), { recursive: true });
  // Few colours, so that a card costs a few kilobytes.
  const picture = sharp(Buffer.from(drawing), { density: (72 * width) / WIDTH }).resize(width);
  await picture.png({ palette: true, colours: 32, effort: 10 }).toFile(path);
}

// The pattern gets three pixels for each design point of the card's width, 1032 in all, and the
// small picture one, which is 344.
for (const each of themes) {
  await write(`${each.folder}/images/bg_${each.name}.png`, pattern(each), 3 * WIDTH);
  await write(`bg_stamp_small_${each.name}.png`, emblem(each), WIDTH);
}
