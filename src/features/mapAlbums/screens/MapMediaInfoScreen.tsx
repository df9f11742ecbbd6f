import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { mapApi } from '@/core/network/services/registry';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MyImage } from '@/core/ui/images/MyImage';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { useMultipleStateHook } from '@/core/ui/lists/screenStates';
import { Spacing } from '@/core/ui/sizes';
import { MyTextSmGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateMMDDYYYY } from '@/core/utils/dates';
import { getPhotoUrl, getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { makeTextHighlight, plainText } from '@/core/utils/markup';
import { useDisplayName } from '@/features/people/hooks/useKnownPeople';
import { useLoadedRecord } from '../hooks/useLoadedRecord';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.MAP_MEDIA_INFO_SCREEN]: { fileId: string; key?: string };
  }
}

const loadInfo = (id: string) => mapApi.fetchMapMediaInfo({ file_id: id }).then(answer => answer.media);
const useMediaInfo = (fileId: string) => useLoadedRecord(fileId, loadInfo);

function MediaInfo({ fileId }: { fileId: string }) {
  const { t } = useTranslation();
  const { record: media, screenState, retry } = useMediaInfo(fileId);
  const { captured_by, modified_by, created_at, url } = media ?? {};
  const person = captured_by ?? modified_by;
  const name = makeTextHighlight(plainText(useDisplayName(person)));
  const lines = captured_by
    ? [
        t('title_map_media_info_captured_user_name').format(name),
        // Without a date, the format would give today's.
        ...(created_at
          ? [t('title_map_media_info_captured_at').format(makeTextHighlight(plainText(formatDateMMDDYYYY(created_at))))]
          : []),
      ]
    : [t('title_map_media_info_modified_name').format(name)];
  return useMultipleStateHook(retry).renderByState(
    screenState,
    <View style={styles.content}>
      <MyImage source={getPhotoUrl(url)} resizeMode="cover" style={styles.picture} />
      <View style={styles.person}>
        <MyAvatar source={getThumbnailUrl(person?.avatar)} />
        <View style={styles.lines}>
          {lines.map(line => (
            <MyTextSmGray markup={line} key={line} />
          ))}
        </View>
      </View>
    </View>,
  );
}

/** Who took or edited a picture of the map. */
export function MapMediaInfoScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const params = useRouteParams(ScreenConstant.MAP_MEDIA_INFO_SCREEN, 'fileId');
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader title={t('title_map_media_info')} />
      {params && <MediaInfo fileId={params.fileId} />}
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({
  content: { gap: Spacing.md, padding: Spacing.md },
  picture: { width: '100%', aspectRatio: 1, borderRadius: 10 },
  person: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  lines: { flex: 1 },
});
