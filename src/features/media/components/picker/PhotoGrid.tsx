/*
 * Lays out the picker's grid: the action cells first, then the files, then a row of fillers. The
 * files come from `usePhotos`, capped at a number that grows as the user nears the end of the
 * list. Presses on a file go to the selection hook, while a press on its lower part opens the
 * viewer at that file. Without permission or without files only the action cells remain, and a
 * browser adds a hint below them.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate, push, routersRef } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { gallery } from '@/core/platform/gallery';
import { store } from '@/core/store/store';
import { MyList } from '@/core/ui/lists/MyList';
import { Refresher } from '@/core/ui/lists/Refresher';
import type { AssetType } from '@/core/ui/media/assetType';
import { Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { closeModalsOfScreen, showDevelopingAlert } from '@/core/utils/feedback';
import { clear } from '@/features/sketch/data/drawingSlice';
import type { PhotoPickerType } from '../../constants/photoPickerType';
import { capturePhoto, chooseFromDisk } from '../../data/addPictures';
import { getCurrentPhotoList } from '../../data/cameraRollSelectors';
import type { SelectionOptions } from '../../data/selectionRules';
import { getPhotoDisplayList } from '../../functions/displayList';
import { isSameFile, type FileSelectedModel } from '../../functions/selectedFile';
import { usePhotos } from '../../hooks/usePhotos';
import { useToggleSelectMedia } from '../../hooks/useToggleSelectMedia';
import { ImageSelectionMemo, ImageType } from './ImageSelection';

type Cell = FileSelectedModel | ImageType;

/**
 * Decides whether the browse cell and the hint for an empty library are shown.
 */
const isBrowser = gallery.holds === 'app';
const FIRST_CELLS: Cell[] = [
  ImageType.ITEM_CAPTURE,
  ImageType.ITEM_NOTE,
  ...(isBrowser ? [ImageType.ITEM_BROWSE] : []),
];
/** One more row, so that the last pictures can be scrolled clear of the chat's check box. */
const LAST_CELLS: Cell[] = Array(3).fill(ImageType.ITEM_EMPTY);

/** The list lays out every cell that it is given, so it gets this many more files only when its end comes near. */
const STEP = 150;
/**
 * The list measures its threshold in its own visible lengths, so more files are asked for when the
 * end is less than three screens away.
 */
const SCREENS_AHEAD = 3;

/**
 * The fillers are all the same string, so only the index tells them apart: behind 12 other cells
 * they get `ITEM_EMPTY12` to `ITEM_EMPTY14`. A file's key has no index, so it stays the same when
 * files are added before it.
 */
const keyOf = (cell: Cell, index: number) => (typeof cell === 'string' ? `${cell}${index}` : cell.uri);
/**
 * The list reuses a cell's view only for cells of the same type, so a picture never takes over the
 * view of an action cell.
 */
const typeOf = (cell: Cell) => (typeof cell === 'string' ? cell : 'file');

/**
 * The sketch editor isn't announced yet: it opens by a long press on the alert's button. A picker that was opened from
 * the editor leads back to it, and to the sketch that is being drawn there.
 */
const offerSketch = () =>
  showDevelopingAlert(undefined, () => {
    const isOpen = routersRef.current?.some(({ name }) => name === ScreenConstant.SKETCH_NOTE_SCREEN);
    // Only an editor that isn't among the open routes starts with an empty drawing. Clearing
    // without this check would wipe the sketch that the user came from.
    if (!isOpen) store.dispatch(clear());
    closeModalsOfScreen();
    navigate(ScreenConstant.SKETCH_NOTE_SCREEN);
  });

interface PhotoGridProps {
  options: SelectionOptions & { assetType: AssetType };
  photoPickerType?: PhotoPickerType;
  /** Without the permission, what an earlier picker has read isn't shown either. */
  isRefused: boolean;
  onRefresh: () => void;
  onConfirm: () => void;
}

export function PhotoGrid({ options, photoPickerType, isRefused, onRefresh, onConfirm }: PhotoGridProps) {
  const { assetType, albumName, filterType, maxSelection } = options;
  const { t } = useTranslation();
  // The cap on the files shown. It starts at 150, and when all 150 are laid out and the end comes
  // near it becomes 300.
  const [most, setMost] = useState(STEP);
  const photos = usePhotos(assetType, albumName, filterType, most);
  const { onToggleSelectMedia, onSelectMediaLongPress } = useToggleSelectMedia(options);

  // The index has to fit the list that the viewer shows and not the capped `photos`. The list is
  // therefore read from the store at the press, with the same album, type and filter.
  const preview = (file: FileSelectedModel) => {
    const shown = getPhotoDisplayList(getCurrentPhotoList(albumName), assetType, filterType);
    const index = shown.findIndex(other => isSameFile(other, file));
    // `findIndex` gives -1 when the file has left the list in the meantime, and the viewer then
    // opens at the first one.
    push(ScreenConstant.MY_IMAGE_VIEWING, {
      ...options,
      index: Math.max(index, 0),
      photoPickerType,
      // Leaving the viewer without confirming does nothing here. Confirming there counts as
      // confirming the picker.
      callback: (_, isConfirmed) => isConfirmed && onConfirm(),
    });
  };
  const capture = () => void capturePhoto(options);
  const browse = () => void chooseFromDisk(options);
  const renderItem = ({ item }: { item: Cell }) => (
    <ImageSelectionMemo
      item={item}
      maxSelection={maxSelection}
      photoPickerType={photoPickerType}
      onSelected={onToggleSelectMedia}
      onLongSelected={onSelectMediaLongPress}
      onPreviewImage={preview}
      onCapture={capture}
      onWriteNote={offerSketch}
      onBrowse={browse}
    />
  );

  // A refusal hides files even when `photos` has some. Otherwise the fillers follow the files: 2
  // action cells and 4 files fill two rows, and the fillers make a third. With 5 files, two
  // fillers complete the third row and one begins a fourth.
  const isEmpty = isRefused || photos.length === 0;
  return (
    <MyList
      testID="photo-grid"
      data={isEmpty ? FIRST_CELLS : FIRST_CELLS.concat(photos, LAST_CELLS)}
      numColumns={3}
      keyExtractor={keyOf}
      getItemType={typeOf}
      renderItem={renderItem}
      overrideProps={BATCHES}
      onEndReached={() => setMost(photos.length + STEP)}
      onEndReachedThreshold={SCREENS_AHEAD}
      refreshControl={<Refresher refreshing={false} onRefresh={onRefresh} />}
      ListFooterComponent={
        isEmpty && isBrowser ? <MyTextSm style={styles.hint}>{t('msg_photo_picker_browser_library')}</MyTextSm> : null
      }
    />
  );
}

/**
 * Kept outside the component so that the list gets the same object at each render. 30 cells are
 * ten rows of three.
 */
const BATCHES = { initialDrawBatchSize: 30 };

const styles = StyleSheet.create({ hint: { padding: Spacing.xxl, textAlign: 'center', color: '#6B6B6B' } });
