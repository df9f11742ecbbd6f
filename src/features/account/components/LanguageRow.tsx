/*
 * Draws one language or country of a chooser as a radio button with a frame. The parent keeps the
 * selection and passes it down; the row reports presses.
 */
import { StyleSheet } from 'react-native';
import { getLanguageDataByKey } from '@/core/i18n/countries';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { LanguageTimeItem } from './LanguageTimeItem';

interface LanguageRowProps {
  code: string;
  isSelected: boolean;
  isLanguageScreen?: boolean;
  onPress: () => void;
  onLongPress?: () => void;
}

export function LanguageRow({ code, isSelected, isLanguageScreen, onPress, onLongPress }: LanguageRowProps) {
  const { color } = useTheme();
  const item = getLanguageDataByKey(code);
  // Pressing the selected row does nothing, since a radio button isn't switched off by a second
  // press; a long press is passed on in either state. The frame is equally wide in both states and
  // changes its colour alone, so selecting a row doesn't shift its content.
  return (
    <MyCheckbox
      role="radio"
      type={TypeCheckBox.CIRCLE}
      isChecked={isSelected}
      onClick={() => !isSelected && onPress()}
      onLongPress={onLongPress}
      leftComponent={
        <LanguageTimeItem item={item} isLanguageScreen={isLanguageScreen} country={code} isSelected={isSelected} />
      }
      style={[styles.row, { borderColor: isSelected ? color.primary : color.interface[30] }]}
    />
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: normalize(48),
    paddingHorizontal: Spacing.sm,
    paddingVertical: Spacing.xs,
    borderWidth: 1,
    borderRadius: RadiusSizes.md,
  },
});
