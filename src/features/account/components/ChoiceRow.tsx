import { StyleSheet, View } from 'react-native';
import { MySettingTwoLines } from '@/core/ui/rows/MySettingTwoLines';
import { Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';

interface ChoiceRowProps {
  label: string;
  /** What is chosen now, in the person's language. */
  value: string;
  onPress: () => void;
}

/** A setting with a few possible values, which a sheet offers. */
export const ChoiceRow = ({ label, value, onPress }: ChoiceRowProps) => (
  <View style={styles.row}>
    <MyTextSm style={styles.label}>{label}</MyTextSm>
    <MySettingTwoLines
      aria-label={`${label} ${value}`}
      value={value}
      rotate={90}
      onPress={onPress}
      style={styles.field}
    />
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xs,
  },
  label: { flex: 3, textAlign: 'left' },
  field: { flex: 2.5, marginTop: 0, marginHorizontal: 0 },
});
