import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { MarkupText } from '@/core/i18n/format';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { FontSizes, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { MyTextMediumSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface AdvertOptionProps {
  title: string;
  description: MarkupText;
  isChosen: boolean;
  onChoose: () => void;
  /** Shown while it is chosen. */
  children: ReactNode;
}

/** One kind of shop to show. */
export function AdvertOption({ title, description, isChosen, onChoose, children }: AdvertOptionProps) {
  const { color } = useTheme();
  return (
    <View style={styles.option}>
      <MyCheckbox
        role="radio"
        type={TypeCheckBox.CIRCLE}
        isChecked={isChosen}
        onClick={onChoose}
        style={styles.row}
        leftComponent={
          <View style={styles.texts}>
            <MyTextMediumSm>{title}</MyTextMediumSm>
            <MyText markup={description} style={{ fontSize: FontSizes.xs, color: color.text[60] }} />
          </View>
        }
      />
      {isChosen && children}
    </View>
  );
}

const styles = StyleSheet.create({
  option: { paddingVertical: Spacing.sm },
  row: { paddingHorizontal: Spacing.md },
  texts: { flex: 1, gap: Spacing.xxxs, marginEnd: Spacing.sm },
});
