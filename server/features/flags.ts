/** Flags on a field of 30 by 20. A country that isn't drawn here gets a plain field with its code. */
const stripes: Record<string, [direction: 'across' | 'down', ...colors: string[]]> = {
  AM: ['across', '#d90012', '#0033a0', '#f2a800'],
  AT: ['across', '#ed2939', '#fff', '#ed2939'],
  BE: ['down', '#000', '#fae042', '#ed2939'],
  BG: ['across', '#fff', '#00966e', '#d62612'],
  BO: ['across', '#d52b1e', '#f9e300', '#007934'],
  CI: ['down', '#f77f00', '#fff', '#009e60'],
  CO: ['across', '#fcd116', '#fcd116', '#003893', '#ce1126'],
  DE: ['across', '#000', '#d00', '#ffce00'],
  EE: ['across', '#0072ce', '#000', '#fff'],
  FR: ['down', '#0055a4', '#fff', '#ef4135'],
  GA: ['across', '#009e60', '#fcd116', '#3a75c4'],
  GN: ['down', '#ce1126', '#fcd116', '#009460'],
  HU: ['across', '#cd2a3e', '#fff', '#436f4d'],
  ID: ['across', '#e70011', '#fff'],
  IE: ['down', '#169b62', '#fff', '#ff883e'],
  IT: ['down', '#009246', '#fff', '#ce2b37'],
  LT: ['across', '#fdb913', '#006a44', '#c1272d'],
  LU: ['across', '#ed2939', '#fff', '#00a1de'],
  LV: ['across', '#9e3039', '#9e3039', '#fff', '#9e3039', '#9e3039'],
  MC: ['across', '#ce1126', '#fff'],
  ML: ['down', '#14b53a', '#fcd116', '#ce1126'],
  MU: ['across', '#ea2839', '#1a206d', '#ffd500', '#00a551'],
  NG: ['down', '#008751', '#fff', '#008751'],
  NL: ['across', '#ae1c28', '#fff', '#21468b'],
  PE: ['down', '#d91023', '#fff', '#d91023'],
  PL: ['across', '#fff', '#dc143c'],
  RO: ['down', '#002b7f', '#fcd116', '#ce1126'],
  RU: ['across', '#fff', '#0039a6', '#d52b1e'],
  SL: ['across', '#1eb53a', '#fff', '#0072c6'],
  TD: ['down', '#002664', '#fecb00', '#c60c30'],
  TH: ['across', '#a51931', '#f4f5f8', '#2d2a4a', '#2d2a4a', '#f4f5f8', '#a51931'],
  UA: ['across', '#0057b7', '#ffd700'],
  YE: ['across', '#ce1126', '#fff', '#000'],
};

/**
 * The rectangle fills the whole 30 by 20 view, so it has to come first in a flag: SVG paints in
 * document order, and whatever follows lies on top.
 */
const field = (color: string) => `<path fill="${color}" d="M0 0h30v20H0z"/>`;
const disc = (color: string, x: number, y: number, r: number) =>
  `<circle fill="${color}" cx="${x}" cy="${y}" r="${r}"/>`;

/**
 * Walks ten corners clockwise from the top, 36 degrees apart, switching between the full radius
 * and the inner one. For star('#ff0', 5, 5, 3) the first corner is 5.00,2.00 and the second, with
 * a reach of 1.146, is 5.67,4.07.
 */
function star(color: string, x: number, y: number, r: number): string {
  const points = Array.from({ length: 10 }, (_, i) => {
    // At 0.382 of the radius the inner corners lie on the straight lines between the tips, as in a
    // regular five-pointed star.
    const [angle, reach] = [(i * Math.PI) / 5, i % 2 === 0 ? r : r * 0.382];
    return `${(x + reach * Math.sin(angle)).toFixed(2)},${(y - reach * Math.cos(angle)).toFixed(2)}`;
  });
  return `<polygon fill="${color}" points="${points.join(' ')}"/>`;
}

/**
 * Both strokes follow the same lines, the second half as wide, so the first remains as a border 1
 * wide on either side. Without `inner` the second has the same colour and doesn't show.
 */
const nordic = (ground: string, cross: string, inner = cross) =>
  `${field(ground)}<path stroke="${cross}" stroke-width="4" d="M0 10h30M11 0v20"/>` +
  `<path stroke="${inner}" stroke-width="2" d="M0 10h30M11 0v20"/>`;

/**
 * The nested svg has a 30 by 20 view of its own, so one drawing serves the full flag and, at 15 by
 * 10, a corner of another. It also cuts off the ends of the diagonals that stick out. The upright
 * cross must follow the diagonals to cover them.
 */
const union = (width: number, height: number) =>
  `<svg width="${width}" height="${height}" viewBox="0 0 30 20" preserveAspectRatio="none">${field('#012169')}` +
  '<path stroke="#fff" stroke-width="4" d="M0 0l30 20M30 0L0 20"/><path stroke="#c8102e" stroke-width="1.6" d="M0 0l30 20M30 0L0 20"/>' +
  '<path stroke="#fff" stroke-width="7" d="M15 0v20M0 10h30"/><path stroke="#c8102e" stroke-width="4" d="M15 0v20M0 10h30"/></svg>';

/**
 * Three lines, each 4 long and 1.2 apart, are laid level around the point and then turned about
 * it; a positive turn is clockwise.
 */
const bars = (x: number, y: number, turn: number) =>
  `<path transform="rotate(${turn} ${x} ${y})" stroke="#000" stroke-width=".8" d="M${x - 2} ${y - 1.2}h4M${x - 2} ${y}h4M${x - 2} ${y + 1.2}h4"/>`;

/**
 * Functions, so that a flag's markup is built only when somebody asks for it.
 */
const drawn: Record<string, () => string> = {
  AU: () => field('#012169') + union(15, 10) + star('#fff', 7.5, 15, 2.6) + star('#fff', 22.5, 16, 1.6) +
    star('#fff', 22.5, 4, 1.6) + star('#fff', 18.5, 9, 1.6) + star('#fff', 26.5, 8, 1.6),
  BD: () => field('#006a4e') + disc('#f42a41', 13.5, 10, 6),
  BR: () => `${field('#009739')}<path fill="#fedd00" d="M15 2l12 8-12 8L3 10z"/>${disc('#012169', 15, 10, 4)}`,
  CH: () => `${field('#da291c')}<path fill="#fff" d="M13 4h4v4h4v4h-4v4h-4v-4H9V8h4z"/>`,
  CN: () => field('#ee1c25') + star('#ff0', 5, 5, 3) + star('#ff0', 10, 2, 1) + star('#ff0', 12, 4, 1) +
    star('#ff0', 12, 7, 1) + star('#ff0', 10, 9, 1),
  DK: () => nordic('#c8102e', '#fff'),
  // The lowest band names no fill, which in SVG means black.
  EG: () => `${field('#fff')}<path fill="#ce1126" d="M0 0h30v6.67H0z"/><path d="M0 13.33h30V20H0z"/><path fill="#c09300" d="M13.5 8h3l-.6 4h-1.8z"/>`,
  ES: () => `${field('#aa151b')}<path fill="#f1bf00" d="M0 5h30v10H0z"/>`,
  FI: () => nordic('#fff', '#002f6c'),
  GB: () => union(30, 20),
  IS: () => nordic('#02529c', '#fff', '#dc1e35'),
  JP: () => field('#fff') + disc('#bc002d', 15, 10, 6),
  // The group is turned by about the angle of the field's diagonal. Two half discs of radius 5
  // come first; the small discs of half that radius then cover their straight border and bend it
  // into a wave.
  KR: () =>
    `${field('#fff')}<g transform="rotate(33.7 15 10)"><path fill="#cd2e3a" d="M10 10a5 5 0 0110 0z"/><path fill="#0047a0" d="M10 10a5 5 0 0010 0z"/>${disc('#cd2e3a', 12.5, 10, 2.5)}${disc('#0047a0', 17.5, 10, 2.5)}</g>` +
    bars(6, 4.5, -56) + bars(24, 15.5, -56) + bars(24, 4.5, 56) + bars(6, 15.5, 56),
  NO: () => nordic('#ba0c2f', '#fff', '#00205b'),
  PT: () => `${field('#da291c')}<path fill="#046a38" d="M0 0h12v20H0z"/>${disc('#ffe900', 12, 10, 4)}${disc('#fff', 12, 10, 2)}`,
  SE: () => nordic('#006aa7', '#fecc02'),
  // A stripe is 20 / 13, about 1.538, high but drawn 1.54, so neighbours overlap a little and no
  // gap shows. The stars fill rows of five: number 7 is in column 2 of row 1, at 6,4.1.
  US: () =>
    Array.from({ length: 13 }, (_, i) => `<path fill="${i % 2 ? '#fff' : '#b31942'}" d="M0 ${(i * 20) / 13}h30v1.54H0z"/>`).join('') +
    '<path fill="#0a3161" d="M0 0h12v10.77H0z"/>' +
    Array.from({ length: 20 }, (_, i) => star('#fff', 1.5 + (i % 5) * 2.25, 1.6 + Math.floor(i / 5) * 2.5, 0.8)).join(''),
  VN: () => field('#da251d') + star('#ff0', 15, 10.5, 6),
}; // prettier-ignore

function striped([direction, ...colors]: [string, ...string[]]): string {
  // All bands are equally wide, so a broader one is written by repeating its colour: CO has four
  // bands of 5, and its first two make up half the flag.
  const [width, height] = [30 / colors.length, 20 / colors.length];
  return colors
    .map((color, i) =>
      direction === 'down'
        ? `<path fill="${color}" d="M${i * width} 0h${width}v20h-${width}z"/>`
        : `<path fill="${color}" d="M0 ${i * height}h30v${height}H0z"/>`,
    )
    .join('');
}

const unknown = (code: string) =>
  `${field('#e8e4f3')}<text x="15" y="14" text-anchor="middle" font-family="sans-serif" font-size="10" fill="#5b4b8a">${code}</text>`;

/** `code` is two capital letters. */
export function flagSvg(code: string): string {
  const stripe = stripes[code];
  // A drawing wins over stripes, and the plain field is the last resort: JP is drawn, FR is
  // striped, and a code in neither table gets its letters.
  const body = drawn[code]?.() ?? (stripe ? striped(stripe) : unknown(code));
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 30 20">${body}</svg>`;
}
