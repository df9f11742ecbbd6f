/// <reference types="expo/types" />
import ranges from '@fontsource/noto-sans-kr/unicode.json';
import { fontRules } from './fontRules';

// This also makes the bundler copy the files into the build.
const files = require.context(
  '../../../../node_modules/@fontsource/noto-sans-kr/files',
  false,
  /-(400|500|700)-normal\.woff2$/,
);

export const fontSheet = fontRules(
  files.keys().map(file => files<string>(file)),
  ranges,
);
