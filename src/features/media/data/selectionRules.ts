import i18n from '@/core/i18n/i18n';
import { sentPictures } from '@/core/platform/gallery/sentPictures';
import { store } from '@/core/store/store';
import type { AssetType } from '@/core/ui/media/assetType';
import { showAlertDialog, showError } from '@/core/utils/feedback';
import { checkValidFile } from '@/core/utils/files/limits';
import type { ImageFilterType } from '@/features/map/constants/imageFilterType';
import { getPhotoDisplayList } from '../functions/displayList';
import { getIndexSelected, isSameFile, type FileList, type FileSelectedModel } from '../functions/selectedFile';
import { getCurrentPhotoList, getCurrentSelection, getIdTickedSelector } from './cameraRollSelectors';
import { updateCameraRollSelected, updateIdTicked } from './cameraRollSlice';

export interface SelectionOptions {
  isSingleSelect?: boolean;
  maxSelection?: number;
  isAgreeGifFile?: boolean;
  /** Whether GIFs and other media may be selected together. */
  bothGiftAndImage?: boolean;
  /** These three name the list that a range runs through. */
  albumName?: string;
  assetType?: AssetType;
  filterType?: ImageFilterType;
}

/** Whether there is room for one more file. Shows the limit if not. */
export function validMaxSelection(list: FileList, isSingleSelect = false, maxSelection = Infinity) {
  if (isSingleSelect || list.length < maxSelection) return true;
  showError(i18n.t('error_image_choose_max_count').format(maxSelection));
  return false;
}

/** The selection with the item toggled. Without a `list`, it was refused and the reason has been shown. */
export function getImageSelected(
  list: FileList,
  isSingleSelect: boolean | undefined,
  maxSelection: number | undefined,
  item: FileSelectedModel | undefined,
): { list?: FileList; isUnSelected?: true } {
  if (!item) {
    showError(i18n.t('error_photo_picker_choose_image'));
    return {};
  }
  const others = list.filter(file => !isSameFile(file, item));
  const wasSelected = others.length < list.length;
  if (isSingleSelect) return { list: wasSelected ? others : [item] };
  if (wasSelected) return { list: others, isUnSelected: true };
  return validMaxSelection(list, false, maxSelection) ? { list: [...list, item] } : {};
}

function select(list: FileList) {
  const before = getCurrentSelection();
  sentPictures.noteChosen(list.filter(file => getIndexSelected(file, before) === 0).map(({ uri }) => uri));
  store.dispatch(updateCameraRollSelected(list));
}
const setAnchor = (uri?: string) => void store.dispatch(updateIdTicked(uri));
const getAnchor = () => getIdTickedSelector(store.getState());

const isGif = ({ type }: FileSelectedModel) => type === 'image/gif';

/** A GIF is sent alone. Only the loss of picked photos is worth a question. */
function selectGifsApart(list: FileList) {
  const gifs = list.filter(isGif);
  const others = list.filter(file => !isGif(file));
  if (gifs.length === 0) return select(list);
  if (others.length === 0) return select([gifs[1] ?? gifs[0]!]);
  if (isGif(list[0]!)) return select(others);
  showAlertDialog({
    title: i18n.t('title_select_image_type_gif'),
    message: i18n.t('title_select_image_type_gif_des'),
    buttons: [
      { text: i18n.t('btn_app_cancel'), style: 'cancel', onPress: () => select(others) },
      { text: i18n.t('btn_app_confirm'), onPress: () => select(gifs) },
    ],
  });
}

/** What a tap and a long press do. Both read the store when they run, so quick taps build on each other. */
export function selectionRules(options: SelectionOptions) {
  const { isSingleSelect, maxSelection, isAgreeGifFile, bothGiftAndImage } = options;

  const isAllowed = ({ name, size }: FileSelectedModel, isShowMessage = true) =>
    checkValidFile({ path: name, fileSize: size ?? undefined, isAgreeGifFile, bothGiftAndImage, isShowMessage });

  function onToggleSelectMedia(item: FileSelectedModel | undefined, needsCheck = true, isRange = false): void {
    if (item && !isSingleSelect && !isRange && getAnchor()) return onSelectMediaLongPress(item);
    if (item && needsCheck && !isAllowed(item)) return;
    const { list, isUnSelected } = getImageSelected(getCurrentSelection(), isSingleSelect, maxSelection, item);
    if (!list || isUnSelected) setAnchor();
    if (list) (bothGiftAndImage ? select : selectGifsApart)(list);
  }

  function selectRange(anchor: string, item: FileSelectedModel) {
    const shown = getPhotoDisplayList(getCurrentPhotoList(options.albumName), options.assetType, options.filterType);
    const from = shown.findIndex(({ uri }) => uri === anchor);
    const to = shown.findIndex(file => isSameFile(file, item));
    if (from < 0 || to < 0) return onToggleSelectMedia(item, false);
    const selection = getCurrentSelection();
    const base = from < to || getIndexSelected(item, selection) > 0 ? selection : [...selection, item];
    if (!validMaxSelection(base, isSingleSelect, maxSelection)) return;
    const added = shown
      .slice(Math.min(from, to), Math.max(from, to) + 1)
      .filter(file => getIndexSelected(file, base) === 0 && isAllowed(file, false));
    select(base.concat(added).slice(0, maxSelection));
  }

  function onSelectMediaLongPress(item: FileSelectedModel): void {
    if (!isAllowed(item)) return;
    const anchor = getAnchor();
    if (!anchor || anchor === item.uri) {
      setAnchor(item.uri);
      return onToggleSelectMedia(item, false, true);
    }
    setAnchor();
    selectRange(anchor, item);
  }

  return { onToggleSelectMedia, onSelectMediaLongPress, isAllowed };
}

/** Files that are already on the server aren't in the grid, so they couldn't be selected again. */
export function deselectNewFiles() {
  select(getCurrentSelection().filter(({ url }) => url));
  setAnchor();
}
