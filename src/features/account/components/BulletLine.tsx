import { StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle } from 'react-native';
import { useReadingRow } from '@/core/ui/layout/useReadingRow';
import { Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';

interface BulletProps {
  children: string;
  style?: StyleProp<TextStyle>;
}

/** One point of a list: further lines begin under the text, not under the dot. */
export const BulletLine = ({ children, style }: BulletProps) => (
  <View style={[styles.line, useReadingRow()]}>
    <MyTextSm aria-hidden style={style}>
      •
    </MyTextSm>
    <MyTextSm style={[styles.text, style]}>{children}</MyTextSm>
  </View>
);

/** The same for a text that holds its points in lines of their own, each behind a dot. */
export const BulletText = ({ children, style }: BulletProps) =>
  children.split('\n').map(line => (
    <BulletLine key={line} style={style}>
      {line.replace(/^\s*•\s*/, '')}
    </BulletLine>
  ));

const styles = StyleSheet.create({
  line: { gap: Spacing.xs },
  text: { flex: 1 },
});
