/*
 * Draws a one-line strip about a folder's period: one look when it is over, another when it ends
 * within a day, and nothing otherwise. The folder is looked up by id, two rules judge it, and the
 * outcome picks the icon, colours and text together, so the layout below has no conditions of its
 * own.
 */
import CalendarX from 'lucide-react-native/icons/calendar-x';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateMMMDD } from '@/core/utils/dates';
import { useByClock } from '@/core/utils/hooks/useClock';
import { isCurrentFolderExpired, willExpiredTomorrow } from '@/features/chat/functions/folderRules';
import { useGroupFolder } from '@/features/chat/hooks/useGroupFolders';

/** Says that a folder's period is over, or ends within a day. */
export function ExpiryBanner({ folderId }: { folderId: string }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const folder = useGroupFolder(folderId);
  const isExpired = isCurrentFolderExpired(folder);
  // The rule is handed over as a function, so the hook can work it out itself instead of getting a
  // finished answer.
  const endsSoon = useByClock(() => willExpiredTomorrow(folder));
  // This return has to stay below the hooks: React needs the same hooks in the same order on every
  // render, also when the banner is hidden.
  if (!isExpired && !endsSoon) return null;
  // Expired is tested first, so it wins should both rules hold. Only the other text carries a
  // date, filled into the translated sentence.
  const { Icon, tint, iconColor, textColor, text } = isExpired
    ? {
        Icon: CalendarX,
        tint: color.accents.primaryLight,
        iconColor: color.accents.primary,
        textColor: color.accents.primary,
        text: t('title_group_folder_expired'),
      }
    : {
        Icon: TriangleAlert,
        tint: color.accents.secondaryLight,
        iconColor: color.accents.secondaryTertiary,
        textColor: color.text[80],
        text: t('title_group_folder_extend').format(formatDateMMMDD(folder?.expired_at)),
      };
  return (
    <View style={[styles.banner, { backgroundColor: tint }]}>
      <Icon size={normalize(32)} strokeWidth={1.5} color={iconColor} />
      <MyTextSm autolink={false} style={[styles.text, { color: textColor }]}>
        {text}
      </MyTextSm>
      <ChevronRight size={normalize(20)} color={textColor} />
    </View>
  );
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xs,
  },
  text: { flex: 1 },
});
