/*
 * Draws a file's selection mark: an empty ring at index 0, and above that a filled one with the
 * number or a check. With `onPress` it is a checkbox that also gets key handling, and without it a
 * plain view that lets touches through to what lies beneath.
 */
import Check from 'lucide-react-native/icons/check';
import { Pressable, StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { HitArea } from '@/core/ui/buttons/HitArea';
import { hitSlop } from '@/core/ui/buttons/hitSlop';
import { spaceKey } from '@/core/ui/buttons/spaceKey';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

/**
 * Serves as height and as least width: a single digit sits in a circle, and a longer number can
 * widen it to a pill.
 */
const SIZE = normalize(24);

interface SelectedIndexBadgeProps {
  /** The file's number in the selection; 0 if it isn't selected. */
  index: number;
  /** Shows a check mark in place of the number. */
  isSingleSelect?: boolean;
  style?: StyleProp<ViewStyle>;
  onPress?: () => void;
}

export function SelectedIndexBadge({ index, isSingleSelect = false, style, onPress }: SelectedIndexBadgeProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const isSelected = index > 0;
  // Later entries win: the selected colours replace the ring's own, and the caller's `style` can
  // override both.
  const look = [styles.badge, isSelected && { backgroundColor: color.primary, borderColor: color.primary }, style];
  const mark = isSingleSelect ? (
    <Check size={normalize(14)} strokeWidth={3} color={color.primaryContrast} />
  ) : (
    <MyTextMediumXs style={[styles.number, { color: color.primaryContrast }]}>{index}</MyTextMediumXs>
  );
  if (!onPress) {
    return (
      <View pointerEvents="none" style={look}>
        {isSelected && mark}
      </View>
    );
  }
  // The label stays the same in both states, since `aria-checked` tells them apart.
  return (
    <Pressable
      role="checkbox"
      aria-checked={isSelected}
      aria-label={t('btn_photo_picker_select')}
      hitSlop={hitSlop}
      onPress={onPress}
      {...spaceKey(onPress)}
      style={look}
    >
      <HitArea slop={hitSlop} />
      {isSelected && mark}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  badge: {
    height: SIZE,
    minWidth: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: Spacing.xxs,
    borderRadius: SIZE / 2,
    borderWidth: 1,
    borderColor: '#FFFFFFCC',
    backgroundColor: '#0A0A0A99',
  },
  number: { paddingBottom: 0 },
});
