import { StyleSheet, View } from 'react-native';
import { Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextSm } from '@/core/ui/text/textVariants';

/** One point of a list: further lines begin under the text, not under the dot. */
export const BulletLine = ({ children }: { children: string }) => (
  <View style={styles.line}>
    <MyTextBoldSm aria-hidden>•</MyTextBoldSm>
    <MyTextSm style={styles.text}>{children}</MyTextSm>
  </View>
);

const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: Spacing.xs },
  text: { flex: 1 },
});
