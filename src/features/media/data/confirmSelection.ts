/*
 * Decides what happens when the picker's selection is confirmed: it opens the album list, hands
 * the files back, or lets the person crop them first. The crop paths end in the same hand-back,
 * which calls the picker's callback and then closes the screens. The selection is read from the
 * store once, at the moment of confirming.
 */
import i18n from '@/core/i18n/i18n';
import { goBack, navigate, pop, push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { ImageSource } from '@/core/network/upload/vocabulary';
import { showError } from '@/core/utils/feedback';
import { isGifFile, isVideo } from '@/core/utils/files/kinds';
import type { PhotoPickerParams } from '../constants/photoPickerParams';
import { ALBUM_THRESHOLD } from '../constants/photoPickerType';
import { isTooLargeToCrop, MAX_CROP_MEGAPIXELS } from '../functions/cropGeometry';
import { addressOf } from '../functions/previewEntry';
import { withCrop, type FileList, type FileSelectedModel } from '../functions/selectedFile';
import { getCurrentSelection } from './cameraRollSelectors';
import { isCapturedImageId } from './capturing';
import { openCropScreen } from './openCropScreen';

export type Picker = Partial<PhotoPickerParams> & Pick<PhotoPickerParams, 'callback'> & { sendAllInOne: boolean };

/** That screen uploads the picker's selection into an album of the chat. */
export const openAlbumList = ({ groupId = '', scheduleAt }: Picker) =>
  navigate(ScreenConstant.ALBUM_LIST_SCREEN, { groupId, scheduleAt });

/**
 * With `canGoBack` false the callback still runs, but no screen is closed here.
 */
function handBack({ callback, sendAllInOne, canGoBack = true }: Picker, list: FileList, isCropScreenOpen = false) {
  const withSource = (file: FileSelectedModel) => ({
    ...file,
    imageSource: isCapturedImageId(file.uri) ? ImageSource.CAMERA : ImageSource.GALLERY,
  });
  // The callback comes before the navigation, so it runs while the picker is still open. Files are
  // copied to add their source, because the records in the store are not to be changed.
  callback(list.map(withSource), sendAllInOne);
  if (!canGoBack) return;
  // The crop screen lies on top of the picker, so both have to go.
  if (isCropScreenOpen) pop(2);
  else goBack();
}

function cropOne(picker: Picker, file: FileSelectedModel) {
  // A file that already has a cropped copy skips the size check. Otherwise the error is shown and
  // the picker stays open, with its selection as it was.
  if (!file.cropUri && isTooLargeToCrop(file)) {
    return showError(i18n.t('error_media_too_large_to_crop').format(MAX_CROP_MEGAPIXELS));
  }
  // Exactly one side closes the crop screen. If the picker is to close, `handBack` pops both
  // screens and the crop screen must not go back by itself; if the picker stays, the crop screen
  // closes itself.
  const { aspectRatio, width, height, cropperCircleOverlay: isCircle = true, canGoBack: closesBoth = true } = picker;
  openCropScreen(addressOf(file), { aspectRatio, width, height, isCircle, canGoBack: !closesBoth }, cropUri =>
    handBack(picker, [withCrop(file, cropUri)], true),
  );
}

function editSeveral(picker: Picker, selection: FileList) {
  const { width, height, aspectRatio } = picker;
  // An address equal to the file's own `uri` means that there is no new copy to record.
  const edit = (file: FileSelectedModel, address: string) => (address === file.uri ? file : withCrop(file, address));
  push(ScreenConstant.MY_PREVIEWER_IMAGE, {
    images: selection.map(addressOf),
    isCanEdit: true,
    width,
    height,
    aspectRatio,
    callback(edited) {
      // Results are matched by position, so the previewer has to return the entries in the order
      // and number it was given.
      const list = selection.map((file, i) => edit(file, addressOf(edited[i])));
      handBack(picker, list);
    },
  });
}

/**
 * A video is looked for in both the name and the address, as either may be the one that shows it.
 */
const canBeCropped = ({ name, uri }: FileSelectedModel) => !isGifFile(name) && !isVideo(name) && !isVideo(uri);

/** What the picker's confirm buttons do with its selection. */
export function confirmSelection(picker: Picker) {
  const { isFromChat, canCrop = true, maxSelection } = picker;
  const selection = getCurrentSelection();
  const [first] = selection;
  // The order of these checks matters. In a chat, 30 files go to the album list before any
  // cropping is considered, and the callback isn't called; 29 go on to the checks below.
  if (isFromChat && selection.length >= ALBUM_THRESHOLD) return openAlbumList(picker);
  // An empty selection is handed back as an empty list.
  if (!canCrop || !first) return handBack(picker, selection);
  if (selection.length === 1 && canBeCropped(first)) return cropOne(picker, first);
  // Only a GIF or video gets here when one file is allowed. If more are allowed, a single GIF goes
  // on to the previewer.
  if (maxSelection === 1) return handBack(picker, selection);
  editSeveral(picker, selection);
}
