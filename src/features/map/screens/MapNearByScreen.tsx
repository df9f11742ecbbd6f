import MapIcon from 'lucide-react-native/icons/map';
import Newspaper from 'lucide-react-native/icons/newspaper';
import UsersRound from 'lucide-react-native/icons/users-round';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { Position } from '@/core/platform/position/types';
import { getSavedMapLastLocation, savedMapLastLocation } from '@/core/storage/settings';
import { useAppSelector } from '@/core/store/store';
import { globalStyles } from '@/core/ui/globalStyles';
import { lazyScreen } from '@/core/ui/lazy/lazyComponents';
import { LazyPagerView } from '@/core/ui/lazy/LazyPagerView';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { laterCode } from '@/core/utils/laterCode';
import { MapPostNearByComponent } from '../components/MapPostNearByComponent';
import { MapTabView, type MapTab } from '../components/MapTabView';
import { useFetchMapBadge } from '../hooks/useMapBadge';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.MAP_NEAR_BY_SCREEN]: NoParams;
  }
}

const NewsPage = lazyScreen(
  laterCode(async () => (await import('@/features/mapPosts/components/AlbumPostTabComponent')).AlbumPostTabComponent),
);

const PeoplePage = lazyScreen(
  laterCode(
    async () => (await import('@/features/nearby/components/MapFriendsNearByComponent')).MapFriendsNearByComponent,
  ),
);

const ICON = normalize(20);
/** The pages' places in the strip. */
const MAP = 0;
const PEOPLE = 2;

/** The map tab: the map around the person, the feed of what is posted on it, and the map of people. */
export function MapNearByScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { top } = useSafeAreaInsets();
  const location = useAppSelector(state => state.main.location);
  const [page, setPage] = useState(MAP);
  const [lastLocation] = useState(() => getSavedMapLastLocation<Position>());
  const people = useRef<{ getLocation(): Position | undefined }>(null);
  useFetchMapBadge(undefined, false);

  /** The map of people starts next time where it was left. */
  function onTabSelected(index: number) {
    const centre = index === PEOPLE && people.current?.getLocation();
    if (centre) savedMapLastLocation(centre);
  }

  const tab = (key: string, label: TextKey, Icon: typeof MapIcon): MapTab => ({
    key,
    label: t(label),
    iconActive: <Icon size={ICON} color={color.primaryContrast} />,
    iconInactive: <Icon size={ICON} color="#858585" />,
  });

  return (
    <View style={globalStyles.fill}>
      <LazyPagerView position={page}>
        <MapPostNearByComponent location={location} isInView={page === MAP} />
        <NewsPage />
        <PeoplePage ref={people} location={lastLocation} isInView={page === PEOPLE} />
      </LazyPagerView>
      <MapTabView
        tabs={[
          tab('MAP', 'btn_album_map_type', MapIcon),
          tab('NEWS', 'btn_album_news_type', Newspaper),
          tab('FRIENDS', 'btn_map_friends_type', UsersRound),
        ]}
        onTabSelected={onTabSelected}
        onTabChange={setPage}
        style={[styles.strip, { top: top + Spacing.xs }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { ...globalStyles.shadow, position: 'absolute', zIndex: 2, start: Spacing.md },
});
