import type { ComponentProps } from 'react';
import { StyleSheet, type TextStyle } from 'react-native';
import { MyCommonTextInput } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { Platform } from '@/core/utils/platformInfo';

/** On a phone a multiline field grows with its text by default. */
const growing = Platform.isNative ? undefined : ({ fieldSizing: 'content' } as TextStyle);

/** A multiline field that is as high as its text. */
export function GrowingInput({ style, ...props }: ComponentProps<typeof MyCommonTextInput>) {
  const { color } = useTheme();
  return (
    <MyCommonTextInput
      multiline
      placeholderTextColor={color.text[40]}
      {...props}
      style={[styles.input, growing, style]}
    />
  );
}

const styles = StyleSheet.create({ input: { paddingHorizontal: 0, paddingVertical: 0, textAlignVertical: 'top' } });
