/*
 * Shows the map in its personal mode, limited to the pictures of one creator. The creator comes
 * from the route and the location from the store, and both are passed to the map component, which
 * does the rest.
 */
import { View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { useAppSelector } from '@/core/store/store';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { MapPostNearByComponent } from '@/features/map/components/MapPostNearByComponent';
import { MapDisplayType } from '@/features/mapView/constants/markers';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    /** Without a user, the person's own map. */
    [ScreenConstant.MAP_IMAGES_NEAR_BY_PERSONAL_SCREEN]: { userId?: string };
  }
}

/** The map with one person's pictures. */
export function MapImagesNearByPersonalScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  // No required key is named here, since a missing userId is a valid case and goes on to the map
  // as undefined.
  const { userId } = useRouteParams(ScreenConstant.MAP_IMAGES_NEAR_BY_PERSONAL_SCREEN);
  // Selects the location alone, so other changes in the store don't render the map again.
  const location = useAppSelector(state => state.main.location);
  // The filling View gives the map the height that is left under the header.
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader title={t('title_more_album_map')} />
      <View style={globalStyles.fill}>
        <MapPostNearByComponent mapDisplayType={MapDisplayType.ONLY_PERSONAL} location={location} creatorId={userId} />
      </View>
    </MySafeAreaView>
  );
}
