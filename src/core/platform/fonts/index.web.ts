/// <reference types="expo/types" />
import unicodeRanges from '@fontsource/noto-sans-kr/unicode.json';
import type { LoadFonts } from './types';

const files = require.context(
  '../../../../node_modules/@fontsource/noto-sans-kr/files',
  false,
  /-(400|500|700)-normal\.woff2$/,
);
const FAMILIES: Record<string, string> = {
  400: 'NotoSansKR-Regular',
  500: 'NotoSansKR-Medium',
  700: 'NotoSansKR-Bold',
};

/** Each face comes in some 120 slices, of which the browser fetches those whose characters the page shows. */
export const loadFonts: LoadFonts = async () => {
  for (const [slice, unicodeRange] of Object.entries(unicodeRanges)) {
    for (const [weight, family] of Object.entries(FAMILIES)) {
      const file = files<string>(`./noto-sans-kr-${slice.replace(/[[\]]/g, '')}-${weight}-normal.woff2`);
      // Declared for all weights: the family alone chooses the face, and none is thickened once more.
      document.fonts.add(new FontFace(family, `url(${file})`, { unicodeRange, weight: '100 900', display: 'swap' }));
    }
  }
};
