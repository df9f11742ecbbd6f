/*
 * Shows the map once a starting position is known, and a waiting view until then. Markers reach
 * the map in two ways besides its own `fetchData`: `show` awaits an answer to a filter or a new
 * sign-in, and the request hook's callback passes on those that nobody asked for. Both write
 * through the ref from `useMapSelection`, which also handles presses on markers and the search.
 * Only the `POST_LIST` map has the overlay of controls and the guide.
 */
import { useIsFocused } from '@react-navigation/core';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { Position } from '@/core/platform/position/types';
import { getIsShowedGuidelineMap } from '@/core/storage/settings';
import { useAuth } from '@/core/store/useAuth';
import { globalStyles } from '@/core/ui/globalStyles';
import { lazyScreen } from '@/core/ui/lazy/lazyComponents';
import { showNeedShareMediaAlert } from '@/core/ui/modals/showNeedShareMediaAlert';
import { HeaderSize, normalize, Spacing } from '@/core/ui/sizes';
import { useMounted } from '@/core/utils/hooks/useMounted';
import { laterCode } from '@/core/utils/laterCode';
import { MapWaiting } from '@/features/mapView/components/MapWaiting';
import type { MapDisplayType, MapMarkerFeature } from '@/features/mapView/constants/markers';
import { mapCode } from '@/features/mapView/data/mapCode';
import { useInitialLocation } from '@/features/mapView/hooks/useInitialLocation';
import { MapPostPrivacyType } from '../constants/audiences';
import { createMapAlbum } from '../data/createMapAlbum';
import { useGetPostRequest } from '../hooks/useGetPostRequest';
import { useMapSelection } from '../hooks/useMapSelection';
import { MapButtons } from './MapButtons';
import { PendingMapPostComponent } from './PendingMapPostComponent';
import { StickerMenu } from './StickerMenu';

/**
 * The loader is kept apart from its screen because the guide below reads `postsMap.state` to learn
 * whether the code has arrived.
 */
const postsMap = laterCode(async () => (await import('./PostsMap')).PostsMap);
const PostsMap = lazyScreen(postsMap);

const MANY_MARKERS = 9;
/**
 * Stands outside the component, so each render passes the same array.
 */
const OWN_POSTS = [MapPostPrivacyType.ALL, MapPostPrivacyType.MINE];

interface MapPostNearByProps {
  location?: Position;
  /**
   * `POST_LIST` if left out. The other types get a `currentZoom` of 3 and no overlay.
   */
  mapDisplayType?: MapDisplayType;
  /** Whose pictures a one-person map shows. */
  creatorId?: string;
  /** False while another page of the tab is shown. */
  isInView?: boolean;
}

/** The map of posts, shops and open chats, or of one person's posts. */
export function MapPostNearByComponent(props: MapPostNearByProps) {
  const { location, mapDisplayType: display = 'POST_LIST', creatorId, isInView = true } = props;
  const { t } = useTranslation();
  const { top } = useSafeAreaInsets();
  const { locationState } = useInitialLocation(location, isInView);
  // `map.current` is empty until `PostsMap` has mounted, hence the optional calls below.
  const { map, select, selectSearched, onMarkerPressed, openSearch, onDismiss } = useMapSelection(
    display,
    MANY_MARKERS,
  );
  const isTabMap = display === 'POST_LIST';
  /** The map's controls stand below the chips, however many rows these have. */
  const [menuHeight, setMenuHeight] = useState(normalize(84));

  const { fetchDataFromMapChanged, fetchDataFromFilterChanged, fetchAgain, getBusinessMarkers } = useGetPostRequest(
    display,
    (markers, isUnasked) => {
      // Runs for asked and unasked markers alike. Only the unasked are set on the map here, since
      // `show` sets the ones it has awaited.
      selectSearched(markers.getBusinesses());
      if (isUnasked) map.current?.setClusterData(markers.getAll());
    },
    creatorId,
  );

  // An empty array counts as an answer and is set, which leaves the map without markers. Only
  // undefined makes the map forget the area it has fetched.
  async function show(asked: Promise<MapMarkerFeature[] | undefined>) {
    const found = await asked;
    if (found) map.current?.setClusterData(found);
    else map.current?.forgetFetchedArea();
  }
  // A guest may sign in while the map is open, and then sees more.
  useMounted(() => void show(fetchAgain()), [useAuth()]);

  // Tells whether the screen has the focus, whereas `isInView` tells of the pages within the tab.
  // The guide needs both.
  const isFocused = useIsFocused();
  // Both stores are read before `every` runs. With `useStore` inside its callback, the first
  // missing value would end the loop and change the number of hooks between renders.
  const isMapLoaded = [useStore(postsMap.state), useStore(mapCode.state)].every(({ value }) => !!value);
  const isGuideDue = isTabMap && isInView && isFocused && !!locationState && isMapLoaded;
  // If the person leaves within the 200 ms, the cleanup stops the timer and no alert opens over
  // another screen.
  useEffect(() => {
    if (!isGuideDue || getIsShowedGuidelineMap()) return undefined;
    const timer = setTimeout(showNeedShareMediaAlert, 200);
    return () => clearTimeout(timer);
  }, [isGuideDue]);

  // Has to stay below the hooks, which must run in the same order at each render.
  if (!locationState) return <MapWaiting />;
  // `menuHeight` measures the whole overlay, pending posts included. With an inset of 40, a height
  // of 84 and a spacing of 8, the map's own controls start at 40 + 84 + 2 * 8 = 140.
  return (
    <View style={globalStyles.fill}>
      <PostsMap
        ref={map}
        displayType={display}
        isInView={isInView}
        onDismiss={onDismiss}
        fetchData={fetchDataFromMapChanged}
        initLocation={locationState}
        currentZoom={isTabMap ? undefined : 3}
        onMarkerPressed={onMarkerPressed}
        onZoomHasChanged={() => select()}
        rightStyle={{ top: top + (isTabMap ? menuHeight + 2 * Spacing.xs : HeaderSize) }}
      />
      {isTabMap && (
        <View
          pointerEvents="box-none"
          onLayout={({ nativeEvent: { layout } }) => setMenuHeight(layout.height)}
          style={[styles.overlay, { top: top + Spacing.xs }]}
        >
          <MapButtons
            onSearch={() => openSearch(getBusinessMarkers)}
            createLabel={t('btn_create_newfeeds')}
            onCreate={() => createMapAlbum({})}
          />
          <StickerMenu callback={filter => void show(fetchDataFromFilterChanged(filter))} />
          <PendingMapPostComponent horizontal postType={OWN_POSTS} />
        </View>
      )}
    </View>
  );
}

/**
 * Without a `bottom` the overlay is only as high as its content, which is what `onLayout` has to
 * measure.
 */
const styles = StyleSheet.create({ overlay: { position: 'absolute', left: 0, right: 0, gap: Spacing.xs } });
