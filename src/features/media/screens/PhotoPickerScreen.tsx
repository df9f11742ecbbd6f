import { useState } from 'react';
import { View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { globalStyles } from '@/core/ui/globalStyles';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { AssetType } from '@/core/ui/media/assetType';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useBackHandlerWhenFocused } from '@/core/utils/hooks/useBackHandlerWhenFocused';
import { ImageFilterType } from '@/features/map/constants/imageFilterType';
import { AlbumOverlay } from '../components/picker/AlbumOverlay';
import { PhotoGrid } from '../components/picker/PhotoGrid';
import { PickerHeader } from '../components/picker/PickerHeader';
import { PickerToolbar } from '../components/picker/PickerToolbar';
import { SendAsOneBox } from '../components/picker/SendAsOneBox';
import type { PhotoPickerParams } from '../constants/photoPickerParams';
import { isForMap } from '../constants/photoPickerType';
import { confirmSelection, openAlbumList, type Picker } from '../data/confirmSelection';
import { usePickerLibrary } from '../hooks/usePickerLibrary';
import { usePickerSelection } from '../hooks/usePickerSelection';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.PHOTO_PICKER]: PhotoPickerParams;
  }
}

function PhotoPicker({ params }: { params: Omit<Picker, 'sendAllInOne'> }) {
  const { maxSelection, assetType = AssetType.Photos, isAgreeGifFile = true, bothGiftAndImage = true } = params;
  const { isFromChat, photoPickerType } = params;
  const { t } = useTranslation();
  const { color } = useTheme();
  const [albumName, setAlbumName] = useState<string>();
  const [isAlbumShowing, setIsAlbumShowing] = useState(false);
  const [filterType, setFilterType] = useState<ImageFilterType>(ImageFilterType.ALL);
  const [sendAllInOne, setSendAllInOne] = useState(true);
  usePickerSelection(params.selected);
  const { state, albums, reloadAlbums, refresh } = usePickerLibrary(assetType, albumName);

  const hideAlbums = () => setIsAlbumShowing(false);
  const showAlbums = () => {
    setIsAlbumShowing(true);
    // A photo that was taken or chosen meanwhile may have started an album.
    if (state === 'shown') reloadAlbums();
  };
  useBackHandlerWhenFocused(() => {
    hideAlbums();
    return isAlbumShowing;
  });

  const picker = { ...params, sendAllInOne };
  const confirm = () => confirmSelection(picker);
  const isSingleSelect = maxSelection === 1;
  const options = { isSingleSelect, maxSelection, isAgreeGifFile, bothGiftAndImage, albumName, assetType, filterType };
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <PickerHeader
        albumLabel={albumName ?? t('title_photo_picker_album_all')}
        isAlbumShowing={isAlbumShowing}
        isFromChat={isFromChat}
        photoPickerType={photoPickerType}
        onBack={isAlbumShowing ? hideAlbums : goBack}
        onToggleAlbums={isAlbumShowing ? hideAlbums : showAlbums}
        onConfirm={confirm}
        onSendAsAlbum={() => openAlbumList(picker)}
      />
      {state === 'loading' ? (
        <HomeLoading />
      ) : (
        <View style={globalStyles.fill}>
          <PickerToolbar isForMap={isForMap(photoPickerType)} onFilterChange={setFilterType} />
          <PhotoGrid
            // Another album starts at its top.
            key={albumName}
            options={options}
            photoPickerType={photoPickerType}
            isRefused={state === 'refused'}
            onRefresh={refresh}
            onConfirm={confirm}
          />
          {isFromChat && <SendAsOneBox isChecked={sendAllInOne} onChange={setSendAllInOne} />}
          {isAlbumShowing && (
            <AlbumOverlay
              albums={albums}
              onChoose={title => {
                setAlbumName(title);
                hideAlbums();
              }}
            />
          )}
        </View>
      )}
    </MySafeAreaView>
  );
}

/** The one screen through which photos and videos come from the device into the app. */
export function PhotoPickerScreen() {
  const params = useRouteParams(ScreenConstant.PHOTO_PICKER, 'callback');
  return params && <PhotoPicker params={params} />;
}
