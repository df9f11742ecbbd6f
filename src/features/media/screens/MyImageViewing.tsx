/*
 * Shows the picker's filtered files as a full-screen gallery and lets the person select the one on
 * display. The list is fixed when the screen opens, while the selection lives in the store that it
 * shares with the picker. The gallery reports its page, which picks the file for the badge; a
 * press on the badge goes through the shared selection rules, and the new selection comes back
 * from the store and is passed on to the caller.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { useAppSelector } from '@/core/store/store';
import { globalStyles } from '@/core/ui/globalStyles';
import { AssetType } from '@/core/ui/media/assetType';
import { HeaderSize, Spacing } from '@/core/ui/sizes';
import { GalleryComponent } from '../components/gallery/GalleryComponent';
import { OverlayHeader } from '../components/OverlayHeader';
import { SelectedIndexBadge } from '../components/SelectedIndexBadge';
import { getPhotoPickerButtonName, type PhotoPickerType } from '../constants/photoPickerType';
import { getCameraRollSelected, getCurrentPhotoList } from '../data/cameraRollSelectors';
import type { SelectionOptions } from '../data/selectionRules';
import { getPhotoDisplayList } from '../functions/displayList';
import { getIndexSelected, type FileList, type FileSelectedModel } from '../functions/selectedFile';
import { useImageIndexChange } from '../hooks/useImageIndexChange';
import { useToggleSelectMedia } from '../hooks/useToggleSelectMedia';
import { useViewerKeys } from '../hooks/useViewerKeys';

/**
 * `isSingleSelect` is left out because the screen derives it from a `maxSelection` of exactly 1.
 */
interface ImageViewingParams extends Omit<SelectionOptions, 'isSingleSelect'> {
  index?: number;
  photoPickerType?: PhotoPickerType;
  /** Called with each change of the page or the selection, and with `true` once the screen has closed by its confirm. */
  callback: (selection: FileList, isConfirmed: boolean) => unknown;
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.MY_IMAGE_VIEWING]: ImageViewingParams;
  }
}

/**
 * An empty `uri` can't serve as a key, so the position takes its place.
 */
const keyOf = ({ uri }: FileSelectedModel, index: number) => uri || index;

function Browser({ index = 0, photoPickerType, callback, ...options }: ImageViewingParams) {
  const { maxSelection = -1, assetType = AssetType.Photos, albumName, filterType } = options;
  const { top } = useSafeAreaInsets();
  // A snapshot, so that pages which are still being fetched don't move the person's place.
  const [list] = useState(() => getPhotoDisplayList(getCurrentPhotoList(albumName), assetType, filterType));
  // An index beyond the end falls back to the last file. An empty list gives -1, so `current` is
  // undefined and the badge's number is 0.
  const { currentImageIndex, setImageIndex } = useImageIndexChange(Math.min(index, list.length - 1));
  const selection = useAppSelector(getCameraRollSelected);
  // The default of -1, like 0, makes the screen view-only, with neither a confirm text nor a
  // badge.
  const canSelect = maxSelection > 0;
  const isSingleSelect = maxSelection === 1;
  // The hook's effect also runs on mount, so opening this screen drops a range that was started
  // before. It gets the defaulted `assetType`, the same kind that the list was filtered by.
  const { onToggleSelectMedia } = useToggleSelectMedia({ ...options, assetType, isSingleSelect });
  const current = list[currentImageIndex];
  const screen = useViewerKeys();

  // As an effect event it calls the latest `callback` without depending on it, so a caller that
  // passes a new function with each render doesn't set off a report. The first report comes on
  // mount.
  const report = useEffectEvent(() => void callback(selection, false));
  useEffect(() => report(), [currentImageIndex, selection]);

  // Closing comes first, so that a callback that navigates starts from the screen below; in the
  // other order `goBack` could undo its navigation.
  const confirm = () => {
    goBack();
    callback(selection, true);
  };
  return (
    <View ref={screen} style={globalStyles.fill}>
      <OverlayHeader
        rightText={canSelect ? getPhotoPickerButtonName(photoPickerType) : undefined}
        onRightPress={confirm}
      />
      <GalleryComponent data={list} initialIndex={index} keyExtractor={keyOf} onIndexChange={setImageIndex} />
      {canSelect && (
        <SelectedIndexBadge
          index={getIndexSelected(current, selection)}
          isSingleSelect={isSingleSelect}
          onPress={() => onToggleSelectMedia(current)}
          style={{ position: 'absolute', top: top + HeaderSize, end: 0, margin: Spacing.md }}
        />
      )}
    </View>
  );
}

/** The picker's files one at a time, full screen. */
export function MyImageViewing() {
  // `Browser` is a component of its own so that its state, above all the snapshot of the list, is
  // first set up when the params are there.
  const params = useRouteParams(ScreenConstant.MY_IMAGE_VIEWING, 'callback');
  return params && <Browser {...params} />;
}
