import MapPin from 'lucide-react-native/icons/map-pin';
import { useEffect, useImperativeHandle, useRef, useState, type Ref } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { isOnMap, regionAt } from '@/core/platform/map/geometry';
import type { MapHandle, MapViewport } from '@/core/platform/map/types';
import type { Position } from '@/core/platform/position/types';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, SCREEN_HEIGHT, SCREEN_WIDTH, Spacing } from '@/core/ui/sizes';
import { getCurrentLocationWithPermission } from '@/core/utils/actions/location';
import { useDebounce } from '@/core/utils/hooks/useDebounce';
import type { MapMarker, MapMarkerFeature, MapMarkerItem } from '../constants/markers';
import { getRadiusFromRegion } from '../functions/region';
import { clampZoom, turnCompass } from '../functions/zoomTrack';
import { useClusterData } from '../hooks/useClusterData';
import type { FetchMarkers } from '../hooks/useClusterDataManager';
import { ClusterMarker } from './ClusterMarker';
import { CompassIcon } from './CompassIcon';
import { ImageGotoMyLocation } from './ImageGotoMyLocation';
import { MapMarkerView, MapView } from './MapView';
import { MapZoomSlider, type ZoomSliderHandle } from './MapZoomSlider';

export interface SelectedPosition {
  id: string;
  location?: Partial<Position>;
}

export interface ClusterMapHandle {
  /** Replaces the points at once. Nothing empties the map. */
  setClusterData(points?: MapMarkerFeature[]): void;
  /** With `isShifted` the point shows above the middle, where no panel covers it. */
  moveToCluster(point: Position, isShifted?: boolean, delay?: number): void;
  /** Sets the pin of the selected place, and moves there; nothing removes it. */
  setPositionSelected(selected?: SelectedPosition): void;
  /** Whole kilometres. */
  getRadius(): number;
  getLocation(): Position;
  /** Has the next region fetched even if it lies within what was fetched last, as after a failed filter. */
  forgetFetchedArea(): void;
}

export interface ClusterMapViewProps {
  ref?: Ref<ClusterMapHandle>;
  /** The points of a region. Give nothing (rather than an empty list) to leave the map as it is. */
  fetchData: FetchMarkers;
  /** A later change moves the map only if nothing has moved it yet. */
  initLocation: Position;
  minZoom?: number;
  maxZoom?: number;
  /** Where to start, if not in the middle of the two. */
  currentZoom?: number;
  onMarkerPressed: (coordinate: Position, markers: MapMarker[]) => void;
  /** Places the column of controls: its distance from the top. */
  rightStyle?: StyleProp<ViewStyle>;
  /** The person has changed the zoom level by a gesture on the map. */
  onZoomHasChanged?: () => void;
}

const LATE = { leading: false, trailing: true };
const MY_ZOOM = 15;
/** Of the map's height. */
const SHIFT = 0.2;

/** From the middle of a marker to its upper edge. */
const reachOf = ({ markerType }: MapMarkerItem) => normalize(markerType === 'BUSINESS_CARD' ? 24 : 36);

export function ClusterMapView(props: ClusterMapViewProps) {
  const { ref, fetchData, initLocation, minZoom = 3, maxZoom = 20, currentZoom, rightStyle } = props;
  const limits = { minZoom, maxZoom };
  const initialZoom = currentZoom ?? Math.ceil((minZoom + maxZoom) / 2);
  const map = useRef<MapHandle>(null);
  const slider = useRef<ZoomSliderHandle>(null);
  const hasMoved = useRef(false);
  /** The slider is ahead of the map, whose reports mustn't pull it back. */
  const isSteering = useRef(false);
  const isReady = useRef(false);
  /** What the slider has asked for while the map was still loading. */
  const earlyZoom = useRef<number>(undefined);
  const rotation = useSharedValue(0);
  const scaleShared = useSharedValue(1);
  const [selected, setSelected] = useState<SelectedPosition>();
  const [viewport, setViewport] = useState<MapViewport>(() => {
    const size = { width: SCREEN_WIDTH, height: SCREEN_HEIGHT };
    // All that the map can show when it opens, so that nothing has to be asked for again then.
    return { region: regionAt(initLocation, initialZoom, size), zoom: initialZoom, heading: 0, ...size };
  });
  const { markerList, getChildrenMarkerList, setClusterData, forgetFetchedArea } = useClusterData(
    viewport,
    fetchData,
    minZoom,
    maxZoom,
  );

  /** The pin stands on top of the selected marker, whose name or picture it would cover otherwise. */
  const marked = markerList.find(({ clusterId, data }) => clusterId === undefined && data.id === selected?.id);
  const pinLift = marked ? reachOf(marked) : 0;

  function moveCamera(...[camera, milliseconds]: Parameters<MapHandle['moveCamera']>) {
    hasMoved.current = true;
    map.current?.moveCamera(camera, milliseconds);
  }

  const steer = useDebounce(
    (zoom: number) => {
      if (!isReady.current) {
        earlyZoom.current = zoom;
        return;
      }
      moveCamera({ zoom }, 0);
      isSteering.current = false;
    },
    300,
    LATE,
  );
  const tellSlider = useDebounce(
    (zoom: number) => {
      if (!isSteering.current && slider.current?.onSetZoom(zoom)) props.onZoomHasChanged?.();
    },
    300,
    LATE,
  );

  function settle(settled: MapViewport) {
    const zoom = clampZoom(Math.round(settled.zoom), limits);
    isReady.current = true;
    if (zoom !== initialZoom) hasMoved.current = true;
    if (earlyZoom.current !== undefined) steer(earlyZoom.current);
    earlyZoom.current = undefined;
    tellSlider(zoom);
    scaleShared.set((zoom - minZoom) / (maxZoom - minZoom));
    setViewport(settled);
  }

  function moveToCluster(point: Position, isShifted = false, delay = 0) {
    const south = isShifted ? SHIFT * viewport.region.latitudeDelta : 0;
    const target = { latitude: point.latitude - south, longitude: point.longitude };
    if (delay > 0) setTimeout(() => moveCamera(target), delay);
    else moveCamera(target);
  }

  async function goToMyLocation() {
    const position = await getCurrentLocationWithPermission();
    if (position) moveCamera({ ...position, heading: 0, pitch: 0, zoom: MY_ZOOM });
  }

  function press({ coordinate, clusterId, ...item }: MapMarkerItem) {
    const members = clusterId === undefined ? [item as MapMarker] : getChildrenMarkerList(clusterId).map(leaf => leaf.properties); // prettier-ignore
    props.onMarkerPressed(coordinate, members);
  }

  useImperativeHandle(ref, () => ({
    setClusterData,
    forgetFetchedArea,
    moveToCluster,
    setPositionSelected(next) {
      setSelected(next);
      if (isOnMap(next?.location)) moveToCluster(next.location);
    },
    getRadius: () => getRadiusFromRegion(viewport.region),
    getLocation: () => ({ latitude: viewport.region.latitude, longitude: viewport.region.longitude }),
  }));

  useEffect(() => {
    if (currentZoom !== undefined) map.current?.moveCamera({ zoom: currentZoom }, 100);
  }, [currentZoom]);
  const { latitude, longitude } = initLocation;
  useEffect(() => {
    if (!hasMoved.current) map.current?.moveCamera({ latitude, longitude }, 0);
  }, [latitude, longitude]);

  return (
    <View style={globalStyles.fill}>
      <MapView
        ref={map}
        initialCamera={{ ...initLocation, zoom: initialZoom }}
        minZoom={minZoom}
        maxZoom={maxZoom}
        onMove={({ heading }) => rotation.set(turnCompass(rotation.get(), heading))}
        onSettle={settle}
        onDrag={() => {
          hasMoved.current = true;
        }}
      >
        {markerList.map(item => (
          <ClusterMarker key={item.id} item={item} scaleShared={scaleShared} onPressed={() => press(item)} />
        ))}
        {isOnMap(selected?.location) && (
          <MapMarkerView key={pinLift} position={selected.location} anchor="bottom" layer={9} isLive={false}>
            <View pointerEvents="none" style={{ paddingBottom: pinLift }}>
              <MapPin size={normalize(40)} color="white" fill="#8653F5" />
            </View>
          </MapMarkerView>
        )}
      </MapView>
      <View style={[styles.controls, rightStyle]}>
        <CompassIcon rotation={rotation} onPress={() => moveCamera({ heading: 0, pitch: 0 })} />
        <ImageGotoMyLocation onPress={() => void goToMyLocation()} />
        <MapZoomSlider
          ref={slider}
          initialZoom={initialZoom}
          minZoom={minZoom}
          maxZoom={maxZoom}
          onZoomChange={zoom => {
            isSteering.current = true;
            steer(zoom);
          }}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  controls: { position: 'absolute', right: 0, alignItems: 'center', gap: Spacing.xs },
});
