import type { TextStyle } from 'react-native';
import { globalStyles } from '../globalStyles';
import { styled } from '../layout/styled';
import { FontSizes, Spacing } from '../sizes';
import { MyText, type MyTextProps } from './MyText';

export const TitleSecondary = styled<MyTextProps, TextStyle>(MyText, ({ color }) => ({
  color: color.text[80],
  fontSize: FontSizes.xs,
  marginStart: Spacing.xxxs,
}));

export const AddressText = styled<MyTextProps, TextStyle>(MyText, ({ color }) => ({
  color: color.text[60],
  fontSize: FontSizes.xs,
}));

/** The text of a review or a comment. */
export const CommentText = styled<MyTextProps, TextStyle>(MyText, ({ color }) => ({
  color: color.text[80],
  fontSize: FontSizes.sm,
  marginVertical: Spacing.xxxs,
}));

/** The number beside a review's stars. */
export const TitleNumberStar = styled<MyTextProps, TextStyle>(MyText, ({ color }) => ({
  ...globalStyles.fontWeightMedium,
  color: color.text[80],
  fontSize: FontSizes.xs,
  marginStart: Spacing.xxs,
}));

/** A business's category and place, in one line. */
export const TitleAddress = styled<MyTextProps, TextStyle>(MyText, ({ color }) => ({
  color: color.text[60],
  fontSize: FontSizes.xs,
}));
