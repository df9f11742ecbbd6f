import type Phone from 'lucide-react-native/icons/phone';
import { StyleSheet, View } from 'react-native';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface CardInfoRowProps {
  icon?: typeof Phone;
  iconColor?: string;
  text: string | null | undefined;
  /** Off for a number that would be taken for a phone's. */
  autolink?: boolean;
}

/** A line of a business card, an address or a bank account. Nothing without a text. */
export function CardInfoRow({ icon: Icon, iconColor, text, autolink = true }: CardInfoRowProps) {
  const { color } = useTheme();
  if (!text) return null;
  return (
    <View style={styles.row}>
      {Icon && (
        <View>
          <Icon size={normalize(16)} color={iconColor ?? color.text[60]} strokeWidth={1.75} />
        </View>
      )}
      {autolink ? (
        <MyTextXs url numberOfLines={2} style={styles.text}>
          {text}
        </MyTextXs>
      ) : (
        <MyTextXs autolink={false} numberOfLines={2} style={styles.text}>
          {text}
        </MyTextXs>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: Spacing.xls, marginTop: Spacing.xxs },
  text: { flex: 1 },
});
