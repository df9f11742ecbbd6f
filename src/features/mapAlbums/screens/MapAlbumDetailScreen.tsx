/*
 * Shows the pictures of one album under its name, with a mark on those that have a location. The
 * whole album comes with the route params, so the screen sends no request of its own and offers no
 * refresh.
 */
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { MapAlbum } from '@/core/network/answers/mapAlbums';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { MapImageList } from '@/features/map/components/MapImageList';
import { LocationMark } from '../components/LocationMark';

/**
 * Merges this screen's params into the shared RouteParams, which types what useRouteParams
 * returns.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.MAP_ALBUM_DETAIL_SCREEN]: { album: MapAlbum };
  }
}

/** The person's pictures of one place, as the dashboard has them. */
export function MapAlbumDetailScreen() {
  const { color } = useTheme();
  const params = useRouteParams(ScreenConstant.MAP_ALBUM_DETAIL_SCREEN, 'album');
  // Without an album there is neither a title nor a picture to show.
  if (!params) return null;
  const { name, images } = params.album;
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader title={name ?? ''} />
      <MapImageList images={images} renderOtherViewItem={({ item }) => <LocationMark image={item} />} />
    </MySafeAreaView>
  );
}
