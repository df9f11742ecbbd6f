/*
 * Draws a small coloured label with a translated word; whether somebody gets it is decided by the
 * caller, since nothing is checked here.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXxs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

/** Marks the signed-in person among a group's members. */
export function MeTag({ style }: { style?: StyleProp<ViewStyle> }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // The passed style is last in the array, so a caller can place the label, for instance over the
  // corner of a picture.
  return (
    <View style={[styles.tag, { backgroundColor: color.primary }, style]}>
      <MyTextMediumXxs style={{ color: color.primaryContrast }}>{t('title_member_me')}</MyTextMediumXxs>
    </View>
  );
}

const styles = StyleSheet.create({
  tag: { paddingHorizontal: Spacing.xls, paddingVertical: 1, borderRadius: normalize(8) },
});
