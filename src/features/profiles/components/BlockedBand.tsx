/*
 * Draws an icon and a line of text on a tinted band. It takes no props and checks nothing itself,
 * so whoever mounts it has to decide whether it applies.
 */
import Ban from 'lucide-react-native/icons/ban';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

/** Says that the person has blocked this one. */
export function BlockedBand() {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View style={[styles.blocked, { backgroundColor: color.accents.primaryLight }]}>
      <Ban size={normalize(16)} color={color.accents.primary} />
      <MyTextMediumSm style={{ color: color.accents.primary }}>{t('title_member_profile_blocked')}</MyTextMediumSm>
    </View>
  );
}

/**
 * Created once when the module loads, so the colours, which depend on the theme, are added during
 * rendering.
 */
const styles = StyleSheet.create({
  blocked: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.xs,
    padding: Spacing.sm,
    borderRadius: 8,
  },
});
