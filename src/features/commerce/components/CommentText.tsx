import type { TextStyle } from 'react-native';
import { styled } from '@/core/ui/layout/styled';
import { FontSizes, Spacing } from '@/core/ui/sizes';
import { MyText, type MyTextProps } from '@/core/ui/text/MyText';

export const CommentText = styled<MyTextProps, TextStyle>(MyText, ({ color }) => ({
  color: color.text[80],
  fontSize: FontSizes.sm,
  marginVertical: Spacing.xxxs,
}));
