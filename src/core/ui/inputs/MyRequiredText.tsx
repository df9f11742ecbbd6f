import type { StyleProp, TextStyle } from 'react-native';
import { makeTextRequired, markup, plainText } from '@/core/utils/markup';
import { globalStyles } from '../globalStyles';
import { styled } from '../layout/styled';
import { FontSizes, Spacing } from '../sizes';
import type { MyTextProps } from '../text/MyText';
import { MyTextSm } from '../text/textVariants';

export type RequiredTextProps = Omit<MyTextProps, 'children' | 'markup' | 'autolink' | 'onPress' | 'onLongPress'> & {
  children?: string;
  isRequired?: boolean;
  /** Ignored: the mark is styled by its markup. */
  textRequireStyle?: StyleProp<TextStyle>;
};

/** A text with an optional required-field mark. */
export const MyRequiredText = ({ children = '', isRequired = false, ...props }: RequiredTextProps) => (
  <MyTextSm
    {...props}
    markup={isRequired ? markup`${plainText(`${children} `.trimStart())}${makeTextRequired()}` : undefined}
  >
    {children.trim()}
  </MyTextSm>
);

export const MyLabel = styled<RequiredTextProps, TextStyle>(MyRequiredText, (_, { children }: RequiredTextProps) => ({
  ...globalStyles.fontWeightBold,
  fontSize: FontSizes.xs,
  padding: 0,
  textAlign: 'left',
  marginBottom: children ? Spacing.xs : 0,
}));
