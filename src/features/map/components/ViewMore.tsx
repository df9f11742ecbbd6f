/*
 * Draws a centred pill with a label and a chevron, and leaves to its owner what a press does.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

/** The button under a list that shows only its first rows. */
export function ViewMore({ title, onPress }: { title?: string; onPress: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // The wrapper drops the press event, so `onPress` is called without arguments. The default label
  // is used only when `title` is null or undefined.
  return (
    <MyTouchableOpacity onPress={() => onPress()} style={[styles.pill, { backgroundColor: color.primaryLight }]}>
      <MyTextMediumSm style={{ color: color.primary }}>{title ?? t('btn_business_image_list_more')}</MyTextMediumSm>
      <ChevronRight size={normalize(16)} color={color.primary} />
    </MyTouchableOpacity>
  );
}

/**
 * The radius is half of the height, 18 to 36 before scaling, which makes the ends round. Change
 * the two together.
 */
const styles = StyleSheet.create({
  pill: {
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xxs,
    height: normalize(36),
    marginVertical: Spacing.xs,
    paddingHorizontal: Spacing.md,
    borderRadius: normalize(18),
  },
});
