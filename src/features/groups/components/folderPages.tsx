/*
 * Puts together the pages that show a folder's chats: a header, then the list, with a strip of
 * working hours between them for customer-service folders. The pages pass on only the folder's id,
 * and the parts look up what they need with it. The memo page is the very same component as the
 * default one, so a change to either changes both.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { CountryFlag } from '@/core/ui/images/CountryFlag';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useGroupFolder } from '@/features/chat/hooks/useGroupFolders';
import { ChatHeaderTitle } from './ChatHeaderTitle';
import { PagerViewGroupList } from './PagerViewGroupList';

interface PageProps {
  folderId: string;
}

function WorkingTimeStrip({ folderId }: PageProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const settings = useGroupFolder(folderId)?.settings;
  // Covers a folder that isn't found, one without settings and one whose working time is off.
  if (!settings?.has_check_working_time) return null;
  // Only the first entry is shown. If there is none, the strip still appears, without a flag and
  // with empty times.
  const hours = settings.working_times?.[0];
  return (
    <View style={[styles.strip, { backgroundColor: color.accents.secondaryLight }]}>
      <MyTextSm>{t('title_folder_working_time')}</MyTextSm>
      {hours?.country_code ? (
        <CountryFlag code={hours.country_code} width={normalize(21)} height={normalize(15)} />
      ) : null}
      <MyTextMediumSm autolink={false}>
        {t('title_folder_time_working').format(hours?.start_time ?? '', hours?.end_time ?? '')}
      </MyTextMediumSm>
    </View>
  );
}

/** The page with all ordinary chats. */
export const PagerViewDefaultFolder = ({ folderId }: PageProps) => (
  <>
    <ChatHeaderTitle folderId={folderId} />
    <PagerViewGroupList folderId={folderId} />
  </>
);

/** The page with the person's memos. */
export const PagerViewIndexFolder = PagerViewDefaultFolder;

/** The page of a customer-service folder. */
export const PagerViewCSChat = ({ folderId }: PageProps) => (
  <>
    <ChatHeaderTitle folderId={folderId} />
    <WorkingTimeStrip folderId={folderId} />
    <PagerViewGroupList folderId={folderId} />
  </>
);

const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.xls,
    padding: Spacing.xls,
  },
});
