/** The font package's `unicode.json`: the characters in each slice. */
type Ranges = Record<string, string>;

const families: Record<string, string> = {
  400: 'NotoSansKR-Regular',
  500: 'NotoSansKR-Medium',
  700: 'NotoSansKR-Bold',
};

/**
 * The Korean font covers only some Chinese and Japanese characters, so a word would mix it with the system font, in
 * different weights. The system font has them all, in the glyph forms of the user's locale.
 */
function isChineseOrJapanese(range: string) {
  const first = parseInt(range.slice('U+'.length), 16);
  return (first >= 0x3040 && first <= 0x30ff) || (first >= 0x3400 && first <= 0x9fff);
}

/** This font's "…" stands at mid-height, as Korean has it. The system font's ends a cut line in any script. */
const withoutEllipsis = (range: string) =>
  range === 'U+2026' ? [] : range.replace('U+2000-206F', 'U+2000-2025,U+2027-206F');

function ruleFor(url: string, ranges: Ranges) {
  const [, slice = '', weight = ''] = /noto-sans-kr-([^/]+)-(\d+)-normal/.exec(url) ?? [];
  const listed = (ranges[slice] ?? ranges[`[${slice}]`] ?? '').split(',');
  const range = listed
    .filter(one => !isChineseOrJapanese(one))
    .flatMap(withoutEllipsis)
    .join();
  // Also skips the one file with all of Korean, which the slices cover.
  if (!range) return '';
  // Declared for all weights, so that the family name alone selects the face and no faux bold is applied.
  return `@font-face{font-family:${families[weight]};src:url("${url}");font-weight:100 900;font-display:swap;unicode-range:${range}}`;
}

/**
 * The stylesheet for these font files. Each face has some 120 slices; a browser fetches those that the page's text
 * needs.
 */
export const fontRules = (urls: string[], ranges: Ranges) => urls.map(url => ruleFor(url, ranges)).join('\n');
