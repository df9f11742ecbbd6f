import { View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { CropImageView, type CropImageViewProps } from '../components/crop/CropImageView';
import { OverlayHeader } from '../components/OverlayHeader';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    /** With `canGoBack: false` the callback has to close the screen. */
    [ScreenConstant.PHOTO_CROP_SCREEN]: CropImageViewProps & { canGoBack?: boolean };
  }
}

export function PhotoCropScreen() {
  const { t } = useTranslation();
  const params = useRouteParams(ScreenConstant.PHOTO_CROP_SCREEN, 'callback');
  if (!params) return null;
  const { callback, canGoBack = true, ...view } = params;
  const handCallBack = (uri: string) => {
    callback(uri);
    if (canGoBack) goBack();
  };
  return (
    <View style={{ flex: 1, backgroundColor: view.output ? '#000000' : 'rgba(3, 3, 2, 0.6)' }}>
      <OverlayHeader title={t('title_photo_crop_picker')} bandColor="transparent" />
      <CropImageView {...view} callback={handCallBack} />
    </View>
  );
}
