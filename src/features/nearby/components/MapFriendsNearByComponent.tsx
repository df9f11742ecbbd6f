import { useEffect, useEffectEvent, useImperativeHandle, useRef, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { MapRegion } from '@/core/platform/map/types';
import type { Position } from '@/core/platform/position/types';
import { useAuth } from '@/core/store/useAuth';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MapButtons } from '@/features/map/components/MapButtons';
import { InfoMarkerSelected } from '@/features/map/components/panels/InfoMarkerSelected';
import { useMapSelection } from '@/features/map/hooks/useMapSelection';
import { ClusterMapView } from '@/features/mapView/components/ClusterMapView';
import { MapDisplayType, SearchNearByType } from '@/features/mapView/constants/markers';
import { useInitialLocation } from '@/features/mapView/hooks/useInitialLocation';
import { FriendFilterType, type PeopleFilter } from '../constants/peopleFilter';
import { makeNearbyRequest, type Area } from '../functions/nearbyRequest';
import { useSearchFriendsOnMap } from '../hooks/useSearchFriendsOnMap';
import { ProfileMapGroupList } from './ProfileMapGroupList';
import { SearchFriendFilterTab } from './SearchFriendFilterTab';

const DISPLAY = MapDisplayType.BUSINESS_CARD;
const MANY_MARKERS = 5;
/** The radius follows the map. */
const HIDDEN_FILTERS = [FriendFilterType.DISTANCE];

export interface PeopleMapHandle {
  /** The middle of the map. Undefined until it shows. */
  getLocation(): Position | undefined;
}

interface PeopleMapProps {
  ref?: Ref<PeopleMapHandle>;
  location?: Position;
  /** False while another page of the tab is shown. */
  isInView?: boolean;
}

/** The map of business cards and, for members, of the people who share their position. */
export function MapFriendsNearByComponent({ ref, location, isInView = true }: PeopleMapProps) {
  const { t } = useTranslation();
  const { top } = useSafeAreaInsets();
  const { locationState } = useInitialLocation(location, isInView);
  const { map, select, selectSearched, onMarkerPressed, openSearch, onDismiss } = useMapSelection(
    DISPLAY,
    MANY_MARKERS,
  );
  const area = useRef<Area>(undefined);
  const filter = useRef<PeopleFilter>({});
  useImperativeHandle(ref, () => ({ getLocation: () => map.current?.getLocation() }), [map]);

  const { fetchData, getBusinessCardMarkers } = useSearchFriendsOnMap((cards, all, isLocal) => {
    selectSearched(cards);
    if (isLocal) map.current?.setClusterData(all);
  });

  const search = () => area.current && fetchData(makeNearbyRequest(area.current, filter.current));

  function fetchRegion({ latitude, longitude }: MapRegion, _zoom: number, radius: number) {
    area.current = { latitude, longitude, radius };
    return search();
  }

  async function searchAgain() {
    const found = await search();
    if (found) map.current?.setClusterData(found);
    else map.current?.forgetFetchedArea();
  }
  // Only members see people, and a guest may sign in while the map is open.
  const isSignedIn = useAuth();
  const searchAnew = useEffectEvent(searchAgain);
  useEffect(() => void searchAnew(), [isSignedIn]);

  function onFilterChanged(chosen: PeopleFilter) {
    filter.current = chosen;
    void searchAgain();
  }

  if (!locationState) return null;
  return (
    <View style={globalStyles.fill}>
      <ClusterMapView
        ref={map}
        maxZoom={16}
        fetchData={fetchRegion}
        initLocation={locationState}
        onMarkerPressed={onMarkerPressed}
        onZoomHasChanged={() => select()}
        rightStyle={{ top: top + normalize(100) }}
      />
      <View pointerEvents="box-none" style={[styles.overlay, { top: top + Spacing.xs }]}>
        <MapButtons
          onSearch={() => openSearch(getBusinessCardMarkers, SearchNearByType.BUSINESS_CARD)}
          createLabel={t('title_business_card_create')}
          onCreate={() => navigate(ScreenConstant.CREATE_BUSINESS_CARD_SCREEN)}
        />
        <SearchFriendFilterTab onFilterChanged={onFilterChanged} ignoreList={HIDDEN_FILTERS} style={styles.filter} />
      </View>
      <InfoMarkerSelected
        displayType={DISPLAY}
        isInView={isInView}
        onDismiss={onDismiss}
        PeoplePanel={ProfileMapGroupList}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  overlay: { position: 'absolute', left: 0, right: 0, gap: Spacing.xs },
  filter: { flexGrow: 0 },
});
