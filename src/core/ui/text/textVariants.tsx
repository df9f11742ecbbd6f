import type { ReactNode, Ref } from 'react';
import { TextInput } from 'react-native';
import type { TextInputProps, TextStyle } from 'react-native';
import { capMarks } from '@/core/utils/combiningMarks';
import { globalStyles } from '../globalStyles';
import { styled } from '../layout/styled';
import { ButtonSize, FontSizes, Spacing } from '../sizes';
import type { Theme } from '../theme/theme';
import { FittingText } from './FittingText';
import { MyText, type MyTextProps } from './MyText';

type Face = 'fontWeightDefault' | 'fontWeightMedium' | 'fontWeightBold';

/** A `MyText` with a fixed size, face and colour. Omitted values use `MyText`'s defaults. */
function variant(
  face: Face,
  size?: number,
  colorOf?: (color: Theme['color']) => string | undefined,
  more: TextStyle = {},
) {
  // The default face is left unset, so that `MyText` can pick the face from the caller's `fontWeight`.
  const look = { ...(face !== 'fontWeightDefault' && globalStyles[face]), ...(size && { fontSize: size }), ...more };
  return styled<MyTextProps, TextStyle>(MyText, colorOf ? ({ color }) => ({ ...look, color: colorOf(color) }) : look);
}

const { xxs, xs, sm, md, lg, xl, xxsl, xxxl } = FontSizes;
const gray = (color: Theme['color']) => color.text[60];
const white = (color: Theme['color']) => color.text[0];
const secondary = (color: Theme['color']) => color.secondary;
const accent = (color: Theme['color']) => color.accents.primary;

export const MyTextXxsGray = variant('fontWeightDefault', xxs, gray);
export const MyTextXs = variant('fontWeightDefault', xs);
export const MyTextXsGray = variant('fontWeightDefault', xs, gray);
/** Dates and times of one list stand below each other, though only some have Arabic words. */
export const MyDateText = variant('fontWeightDefault', xs, gray, { textAlign: 'left' });
export const MyTextXsBlue = variant('fontWeightDefault', xs, color => color.kiosk?.summary ?? color.secondary);
export const MyTextXsSecondary = variant('fontWeightDefault', xs, secondary);
export const MyTextSm = variant('fontWeightDefault', sm);
export const MyTextSmGray = variant('fontWeightDefault', sm, gray);
export const MyTextSmWhite = variant('fontWeightDefault', sm, white);
export const MyTextMd = variant('fontWeightDefault', md);
export const MyTextLg = variant('fontWeightDefault', lg);
export const MyTextWhite = variant('fontWeightDefault', undefined, white);
export const MyTextAccent = variant('fontWeightDefault', undefined, accent);

export const MyTextMedium = variant('fontWeightMedium');
export const MyTextMediumXxs = variant('fontWeightMedium', xxs);
export const MyTextMediumXs = variant('fontWeightMedium', xs);
export const MyTextMediumSm = variant('fontWeightMedium', sm);
export const MyTextMediumXl = variant('fontWeightMedium', xl);
export const MyTextMediumWhite = variant('fontWeightMedium', undefined, white);
export const MyTextSecondary = variant('fontWeightMedium', sm, secondary);
export const PrimaryPriceText = variant('fontWeightMedium', sm, accent);

export const MyTextBold = variant('fontWeightBold');
export const MyTextBoldXs = variant('fontWeightBold', xs);
export const MyTextBoldSm = variant('fontWeightBold', sm);
export const MyTextBoldXxsl = variant('fontWeightBold', xxsl);
export const MyTextBoldXxl = variant('fontWeightBold', xxxl);
export const MyTextBoldWhite = variant('fontWeightBold', undefined, white);
export const SecondaryPriceText = variant('fontWeightBold', sm, color => color.text[80], { marginTop: Spacing.xxs });

/** A button's title. The font is smaller for every height but the default. */
export const PrimaryButtonText = styled<MyTextProps, TextStyle, { heightType?: number; children?: ReactNode }>(
  FittingText,
  (_, { heightType }) => ({
    fontSize: heightType === ButtonSize.md ? md : sm,
    textAlign: 'center',
    // Not a padding: a browser would let the title run over it before it counts as too wide.
    marginHorizontal: Spacing.xs,
  }),
);

type InputProps = TextInputProps & { ref?: Ref<TextInput> };

/** Inputs can receive untrusted text too (pasted, or a name to edit), so combining marks are capped. */
const CappedTextInput = ({ value, defaultValue, onChangeText, ...props }: InputProps) => (
  <TextInput
    {...props}
    value={value && capMarks(value)}
    defaultValue={defaultValue && capMarks(defaultValue)}
    onChangeText={onChangeText && (text => onChangeText(capMarks(text)))}
  />
);

export const MyCommonTextInput = styled<InputProps, TextStyle>(CappedTextInput, ({ color }) => ({
  ...globalStyles.fontWeightDefault,
  color: color.text[80],
  fontSize: sm,
  // Otherwise Android leaves room for the font's tallest letters above and below the text.
  includeFontPadding: false,
  // Hides the outline, since the field's border shows the focus. Android has no outline style "none".
  outlineStyle: 'solid',
  outlineWidth: 0,
}));
