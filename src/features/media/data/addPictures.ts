import i18n from '@/core/i18n/i18n';
import { files } from '@/core/platform/files';
import { gallery } from '@/core/platform/gallery';
import { CHOSEN_ALBUM } from '@/core/platform/gallery/browserLibrary';
import { sentPictures } from '@/core/platform/gallery/sentPictures';
import { pictures } from '@/core/platform/pictures';
import type { PickedPicture } from '@/core/platform/pictures/types';
import { store } from '@/core/store/store';
import { AssetType } from '@/core/ui/media/assetType';
import { requestAllPermissionsOnPhotoPicker } from '@/core/utils/actions/permissions';
import { hideLoading, showError, showLoading } from '@/core/utils/feedback';
import { describeFileFailure } from '@/core/utils/files/describeFileFailure';
import { getSavedKind } from '@/core/utils/files/kinds';
import { APP_FOLDER_NAME } from '@/core/utils/files/names';
import { convertPhotoToFileSelectedModel, type FileSelectedModel } from '../functions/selectedFile';
import { getCurrentSelection } from './cameraRollSelectors';
import { updateCameraRollPhotos } from './cameraRollSlice';
import { addCapturedImageId, setIsCapturing } from './capturing';
import { selectionRules, validMaxSelection, type SelectionOptions } from './selectionRules';

const KINDS = { All: ['photo', 'video'], Photos: ['photo'], Videos: ['video'] } as const;

/** A browser measures a file by decoding it, and its file dialog lets any file through. */
const isReadable = ({ name, width }: PickedPicture, assetType: AssetType = AssetType.All) =>
  gallery.holds === 'device' || (width > 0 && KINDS[assetType].some(kind => kind === getSavedKind(name)));

/** In one message, since each takes the place of the one before. */
function tellUnreadable(names: readonly string[]) {
  if (names.length === 0) return;
  const text = i18n.t(names.length === 1 ? 'error_media_unreadable' : 'error_media_several_unreadable');
  showError(text.format(names.join(', ')));
}

/** Moves the files into the gallery, and selects them. */
async function addAndSelect(
  picked: readonly PickedPicture[],
  options: SelectionOptions,
  defaultAlbum: string,
  onSaved?: (file: FileSelectedModel) => void,
) {
  const { albumName, assetType } = options;
  const { isAllowed, onToggleSelectMedia } = selectionRules(options);
  const readable = picked.filter(picture => isReadable(picture, assetType));
  const saved: FileSelectedModel[] = [];
  showLoading();
  tellUnreadable(picked.filter(picture => !readable.includes(picture)).map(({ name }) => name));
  try {
    for (const picture of readable) {
      if (!isAllowed(picture)) continue;
      const type = getSavedKind(picture.name) ?? 'photo';
      const entry = await gallery.save(picture.uri, { type, album: albumName || defaultAlbum });
      const file = convertPhotoToFileSelectedModel(entry);
      saved.push(file);
      // It may have been sent before, and the next one may need room.
      sentPictures.noteChosen([file.uri]);
    }
  } catch (error) {
    showError(describeFileFailure(error));
  }
  // All at once, or the grid would be rendered again for each file.
  store.dispatch(updateCameraRollPhotos({ albumName, photos: [...saved].reverse() }));
  for (const file of saved) {
    onSaved?.(file);
    // A new file doesn't end a range that was started before.
    onToggleSelectMedia(file, true, true);
    sentPictures.release(file.uri);
  }
  hideLoading();
  await Promise.allSettled(picked.map(({ uri }) => files.remove(uri)));
}

const hasRoom = ({ isSingleSelect, maxSelection }: SelectionOptions) =>
  validMaxSelection(getCurrentSelection(), isSingleSelect, maxSelection);

const tellFailure = (error: unknown) => showError(describeFileFailure(error, i18n.t('error_view_file_error')));

async function takePhoto(options: SelectionOptions) {
  setIsCapturing(true);
  try {
    const photo = await pictures.takePhoto();
    if (photo) await addAndSelect([photo], options, APP_FOLDER_NAME, ({ uri }) => addCapturedImageId(uri));
  } finally {
    setIsCapturing(false);
  }
}

export async function capturePhoto(options: SelectionOptions) {
  if (!hasRoom(options)) return;
  try {
    let isGranted = false;
    await requestAllPermissionsOnPhotoPicker(granted => (isGranted = granted));
    if (isGranted) await takePhoto(options);
  } catch (error) {
    tellFailure(error);
  }
}

/** A web page can't list the person's photos, so they come into its library through the file dialog. */
export async function chooseFromDisk(options: SelectionOptions) {
  if (!hasRoom(options)) return;
  const { assetType = AssetType.All, isSingleSelect } = options;
  try {
    const chosen = await pictures.pick({ kinds: KINDS[assetType], limit: isSingleSelect ? 1 : Infinity });
    if (chosen.length > 0) await addAndSelect(chosen, options, CHOSEN_ALBUM);
  } catch (error) {
    tellFailure(error);
  }
}
