/// <reference types="expo/types" />
import unicodeRanges from '@fontsource/noto-sans-kr/unicode.json';
import type { LoadFonts } from './types';

const files = require.context(
  '../../../../node_modules/@fontsource/noto-sans-kr/files',
  false,
  /-(400|500|700)-normal\.woff2$/,
);
const families: Record<string, string> = {
  400: 'NotoSansKR-Regular',
  500: 'NotoSansKR-Medium',
  700: 'NotoSansKR-Bold',
};
const ranges: Record<string, string> = unicodeRanges;

/**
 * The Korean face has only some of the Chinese and Japanese characters, so a word would be drawn half in it and half in the
 * system's face, thick beside thin. The system's has them all, and in the shapes of the reader's country.
 */
function isChineseOrJapanese(range: string) {
  const first = parseInt(range.slice('U+'.length), 16);
  return (first >= 0x3040 && first <= 0x30ff) || (first >= 0x3400 && first <= 0x9fff);
}

/** Each face comes in some 120 slices, of which the browser fetches those whose characters the page shows. */
export const loadFonts: LoadFonts = async () => {
  for (const file of files.keys()) {
    const [, slice = '', weight = ''] = /noto-sans-kr-(.+)-(\d+)-normal/.exec(file) ?? [];
    const listed = (ranges[slice] ?? ranges[`[${slice}]`] ?? '').split(',');
    const unicodeRange = listed.filter(range => !isChineseOrJapanese(range)).join();
    // Also the one file with all of Korean, which the slices cover.
    if (!unicodeRange) continue;
    const face = new FontFace(families[weight] ?? '', `url(${files<string>(file)})`, {
      unicodeRange,
      // Declared for all weights: the family alone chooses the face, and none is thickened once more.
      weight: '100 900',
      display: 'swap',
    });
    document.fonts.add(face);
  }
};
