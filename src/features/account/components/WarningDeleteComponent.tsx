/*
 * Draws a warning box on account deletion that names what still stands in its way. The answer of
 * the deletion check comes in as a prop, and each obstacle whose flag is set there becomes one
 * bullet under a shared heading. The heading doesn't depend on the flags, so whether the box is
 * shown at all is up to the caller.
 */
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { StyleSheet, View } from 'react-native';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { DeletionCheckAnswer } from '@/core/network/answers/account';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { BulletLine } from '@/core/ui/text/BulletLine';
import { MyTextMediumSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

/**
 * The bullets appear in this order. Typing the pairs by the answer's own fields makes a misspelt
 * or renamed flag fail to compile instead of dropping its bullet silently.
 */
const obstacles: readonly (readonly [keyof DeletionCheckAnswer, TextKey])[] = [
  ['have_waiting_bookings', 'title_delete_account_reason_waiting_booking'],
  ['have_active_kiosk_groups', 'title_delete_account_reason_active_kiosk'],
  ['have_user_businesses', 'title_delete_account_reason_user_businesses'],
];

/** What the person has to bring to an end before the account can go. */
export function WarningDeleteComponent({ check }: { check: DeletionCheckAnswer }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View role="alert" aria-live="polite" style={[styles.box, { backgroundColor: color.accents.primaryLight }]}>
      <TriangleAlert size={normalize(32)} color={color.accents.primary} />
      <View style={styles.texts}>
        <MyTextMediumSm>{t('title_delete_account_reason_please_complete')}</MyTextMediumSm>
        {obstacles.map(([flag, text]) => check[flag] && <BulletLine key={flag}>{t(text)}</BulletLine>)}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    gap: Spacing.sm,
    margin: Spacing.md,
    padding: Spacing.sm,
    borderRadius: RadiusSizes.md,
  },
  texts: { flex: 1, gap: Spacing.xxs },
});
