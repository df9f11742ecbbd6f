/*
 * Lists the uploads of an album that are still stored as jobs, and offers to delete them all after
 * a confirmation. The screen itself uses the job ids only to see whether there are any. The list
 * component gets the group and album ids and finds its jobs by them. When the last job leaves the
 * store, the delete button goes and the empty view takes the list's place.
 */
import Trash2 from 'lucide-react-native/icons/trash-2';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { confirmDeletion } from '../components/albumMenus';
import { PendingAlbumUploadComponent } from '../components/PendingAlbumUploadComponent';
import { removeAlbumJobs } from '../data/albumJobs';
import { useUploadAlbums } from '../hooks/useAlbums';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.PENDING_ALBUM_LIST_SCREEN]: { groupId: string; albumId: string };
  }
}

/** The upload jobs of one album. */
export function PendingAlbumListScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const params = useRouteParams(ScreenConstant.PENDING_ALBUM_LIST_SCREEN, 'groupId', 'albumId');
  // Called before the check for parameters, because a hook may not be skipped. With missing ids it
  // finds no jobs and gives an empty array.
  const jobs = useUploadAlbums(params?.groupId, params?.albumId);
  if (!params) return null;
  // Taken out after the check, so the delete callback below holds plain strings.
  const { groupId, albumId } = params;
  return (
    <TitledScreen
      title={t('title_album_pending_uploading')}
      hideRightComponent={jobs.length === 0}
      rightCustomComponent={<Trash2 size={normalize(22)} color={color.text[80]} />}
      rightLabel={t('btn_app_delete')}
      onRightPress={() =>
        confirmDeletion('title_upload_pending_album_list_confirm', () => removeAlbumJobs(groupId, albumId))
      }
    >
      {jobs.length === 0 ? <EmptyScreen /> : <PendingAlbumUploadComponent groupId={groupId} albumId={albumId} />}
    </TitledScreen>
  );
}
