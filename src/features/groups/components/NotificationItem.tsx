/*
 * Draws the row that opens the notifications screen. The exported item reads the count from the
 * badge hook and passes it to a row that depends on its prop for the count, so that row can also
 * be shown with a number from elsewhere.
 */
import Bell from 'lucide-react-native/icons/bell';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyBadge } from '@/core/ui/badges/MyBadge';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatMaxNumber } from '@/core/utils/number';
import { useMainBadge } from '@/features/chat/hooks/useMainBadge';
import { SOFT_VIOLET } from '../constants/colors';

/** A row that leads to the notifications and says whether there are new ones. */
export const NotificationItem = () => <NotificationRow unseen={useMainBadge().notificationBadge} />;

export function NotificationRow({ unseen }: { unseen: number }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // This one test switches background, bell colour, badge, text colour and sentence together. At
  // zero or below the row looks quiet and has no badge; at 3 it is tinted and the badge shows the
  // formatted 3.
  const hasNew = unseen > 0;
  return (
    <MyTouchableOpacity
      onPress={() => navigate(ScreenConstant.NOTIFICATIONS_SCREEN)}
      style={[styles.row, { backgroundColor: hasNew ? SOFT_VIOLET : color.background.primary }]}
    >
      <View style={styles.icon}>
        <Bell size={normalize(28)} color={hasNew ? color.primary : color.interface[40]} />
        {hasNew && <MyBadge badge={formatMaxNumber(unseen)} style={styles.badge} />}
      </View>
      <View style={globalStyles.fill}>
        <MyTextBold style={{ fontSize: FontSizes.lg }}>{t('title_notification')}</MyTextBold>
        <MyTextSm numberOfLines={1} style={{ color: color.text[hasNew ? 100 : 40] }}>
          {t(hasNew ? 'title_has_notification_desc' : 'title_has_no_notification_desc')}
        </MyTextSm>
      </View>
    </MyTouchableOpacity>
  );
}

/**
 * The icon box has a fixed size and the badge is positioned absolutely in its upper end corner, so
 * the bell and the texts keep their places when the badge comes or goes.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xs,
  },
  icon: { ...globalStyles.center, width: normalize(48), height: normalize(48) },
  badge: { position: 'absolute', top: 0, end: 0 },
});
