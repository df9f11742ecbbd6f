/*
 * Draws a pressable label that is either chosen or not. The parent keeps the state: it passes
 * isChosen and hears of presses through onPress, which also goes to spaceKey. The role and
 * aria-checked give the same state to assistive technology.
 */
import { StyleSheet } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { spaceKey } from '@/core/ui/buttons/spaceKey';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface ChoiceChipProps {
  title: string;
  isChosen: boolean;
  onPress: () => void;
  /** One of several; otherwise each can be ticked. */
  role?: 'radio' | 'checkbox';
  /** The chosen one is outlined instead of filled. */
  isOutlined?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A day, a month or an option of a repeat rule. */
export function ChoiceChip({ title, isChosen, onPress, role = 'checkbox', isOutlined, style }: ChoiceChipProps) {
  const { color } = useTheme();
  // A chosen chip is filled with the primary colour, or, when outlined, shows that colour only in
  // its border and text.
  const isFilled = isChosen && !isOutlined;
  // The text colour wherever the chip isn't filled; on a filled one primaryContrast replaces it,
  // since primary text would vanish on a primary background.
  const ink = isChosen ? color.primary : color.text[80];
  // The border is there in both states, so choosing a chip doesn't move its text. The caller's
  // style comes last and can override the colours.
  return (
    <MyTouchableOpacity
      role={role}
      aria-checked={isChosen}
      onPress={onPress}
      {...spaceKey(onPress)}
      style={[
        styles.chip,
        {
          backgroundColor: isFilled ? color.primary : color.interface[isOutlined ? 0 : 20],
          borderColor: isChosen ? color.primary : color.interface[isOutlined ? 30 : 20],
        },
        style,
      ]}
    >
      <MyTextSm autolink={false} style={[styles.title, { color: isFilled ? color.primaryContrast : ink }]}>
        {title}
      </MyTextSm>
    </MyTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  chip: {
    ...globalStyles.center,
    minHeight: normalize(40),
    paddingHorizontal: Spacing.xxs,
    borderWidth: 1,
    borderRadius: RadiusSizes.md,
  },
  title: { textAlign: 'center', marginTop: 0, paddingBottom: 0 },
});
