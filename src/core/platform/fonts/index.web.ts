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

/** Each face comes in some 120 slices, of which the browser fetches those whose characters the page shows. */
export const loadFonts: LoadFonts = async () => {
  for (const file of files.keys()) {
    const [, slice = '', weight = ''] = /noto-sans-kr-(.+)-(\d+)-normal/.exec(file) ?? [];
    const face = new FontFace(families[weight] ?? '', `url(${files<string>(file)})`, {
      unicodeRange: ranges[slice] ?? ranges[`[${slice}]`],
      // Declared for all weights: the family alone chooses the face, and none is thickened once more.
      weight: '100 900',
      display: 'swap',
    });
    document.fonts.add(face);
  }
};
