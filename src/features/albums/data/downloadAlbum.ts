import i18n from '@/core/i18n/i18n';
import type { AlbumImage } from '@/core/network/answers/albums';
import { gallery } from '@/core/platform/gallery';
import { getUid } from '@/core/storage/signInKeys';
import { findSavedPlaces } from '@/core/utils/actions/savedCopies';
import { saveFiles } from '@/core/utils/actions/saveFiles';
import { showError } from '@/core/utils/feedback';
import { globalVariable } from '@/core/utils/globalVariable';
import { getCurrentPhotoList } from '@/features/media/data/cameraRollSelectors';
import { mediaToSave } from '../functions/mediaToSave';

/** A browser's own library also has what was chosen or drawn there, which may lie nowhere on the computer. */
function findDeviceFiles() {
  const files = getCurrentPhotoList() ?? [];
  if (gallery.holds === 'device') return files;
  const saved = findSavedPlaces();
  return files.filter(({ uri }) => saved.has(uri));
}

/** Saves the album's media that the device doesn't have yet. Despite its name it isn't a hook. */
export async function useDownloadAlbum(albumId: string | undefined, images: readonly AlbumImage[] | null | undefined) {
  if (!albumId) return;
  if (!images?.length) return showError(i18n.t('error_album_download_request'));
  const media = mediaToSave(images, findDeviceFiles(), globalVariable.imageUrlsDownloaded, getUid());
  if (media.length === 0) return showError(i18n.t('error_album_download_list_request'));
  await saveFiles(media, false, false).catch((error: Error) => showError(error.message));
}
