import { fontFace } from './fontFace';
import { Spacing } from './sizes';

export const globalStyles = {
  defaultFontFamily: fontFace('NotoSansKR-Regular', '400'),
  fontWeightDefault: fontFace('NotoSansKR-Regular', '400'),
  fontWeightMedium: fontFace('NotoSansKR-Medium', '500'),
  fontWeightBold: fontFace('NotoSansKR-Bold', '700'),
  fill: { flex: 1 },
  flexGrow: { flexGrow: 1 },
  paddingVerticalMedium: { paddingVertical: Spacing.md },
  center: { alignItems: 'center', justifyContent: 'center' },
  absoluteFill: { position: 'absolute', top: 0, left: 0, right: 0, bottom: 0 },
  shadow: { boxShadow: '0px 1px 2px rgba(0, 0, 0, 0.26)' },
} as const;

const faces: Record<string, { fontFamily: string }> = {
  500: globalStyles.fontWeightMedium,
  medium: globalStyles.fontWeightMedium,
  600: globalStyles.fontWeightBold,
  700: globalStyles.fontWeightBold,
  800: globalStyles.fontWeightBold,
  900: globalStyles.fontWeightBold,
  bold: globalStyles.fontWeightBold,
};

/** Only string weights are recognised; a number gives the regular face. */
export const getFontStyleFromWeight = (weight?: string | number) =>
  (typeof weight === 'string' ? faces[weight] : undefined) ?? globalStyles.fontWeightDefault;
