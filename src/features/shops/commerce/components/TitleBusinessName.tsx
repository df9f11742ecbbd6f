import type { TextStyle } from 'react-native';
import { styled } from '@/core/ui/layout/styled';
import { FontSizes } from '@/core/ui/sizes';
import type { MyTextProps } from '@/core/ui/text/MyText';
import { MyTextBold } from '@/core/ui/text/textVariants';

/** The name of a business above what is told of it. */
export const TitleBusinessName = styled<MyTextProps, TextStyle>(MyTextBold, {
  fontSize: FontSizes.lg,
  textAlign: 'center',
});
