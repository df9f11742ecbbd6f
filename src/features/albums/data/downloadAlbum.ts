import i18n from '@/core/i18n/i18n';
import type { AlbumImage } from '@/core/network/answers/albums';
import { getUid } from '@/core/storage/signInKeys';
import { saveFiles } from '@/core/utils/actions/saveFiles';
import { showError } from '@/core/utils/feedback';
import { globalVariable } from '@/core/utils/globalVariable';
import { getCurrentPhotoList } from '@/features/media/data/cameraRollSelectors';
import { mediaToSave } from '../functions/mediaToSave';

/** Saves the album's media that the device doesn't have yet. Despite its name it isn't a hook. */
export async function useDownloadAlbum(albumId: string | undefined, images: readonly AlbumImage[] | null | undefined) {
  if (!albumId) return;
  if (!images?.length) return showError(i18n.t('error_album_download_request'));
  const media = mediaToSave(images, getCurrentPhotoList() ?? [], globalVariable.imageUrlsDownloaded, getUid());
  if (media.length === 0) return showError(i18n.t('error_album_download_list_request'));
  await saveFiles(media, false, false).catch((error: Error) => showError(error.message));
}
