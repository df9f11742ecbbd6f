import type { TextStyle } from 'react-native';
import { styled } from '@/core/ui/layout/styled';
import { Spacing } from '@/core/ui/sizes';
import type { MyTextProps } from '@/core/ui/text/MyText';
import { MyTextXsGray } from '@/core/ui/text/textVariants';

/** Explains the setting above it. */
export const MyDescription = styled<MyTextProps, TextStyle>(MyTextXsGray, ({ color }) => ({
  backgroundColor: color.interface[20],
  paddingHorizontal: Spacing.md,
  paddingVertical: Spacing.xs,
}));
