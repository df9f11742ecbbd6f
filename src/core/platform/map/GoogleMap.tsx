/*
 * Shows the map, its markers and still pictures with Google Maps through `react-native-maps`.
 * Camera commands go to the native map by its ref. Movements come back as regions, which `report`
 * completes with the camera and the last measured size before it calls `onMove` or `onSettle`.
 * Refs hold that shared state, so a movement or a new layout doesn't render the component again.
 */
import { useImperativeHandle, useRef } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import GoogleMaps, { Marker, PROVIDER_GOOGLE, type Region, type UserLocationChangeEvent } from 'react-native-maps';
import { isOnMap, type Size } from './geometry';
import type { MapMarkerViewProps, MapPictureProps, MapViewProps } from './types';

const ANIMATION = 500;

export function GoogleMap(props: MapViewProps) {
  const { ref, initialCamera, minZoom = 1, maxZoom = 20, showsUser = false, label, children, style } = props;
  const map = useRef<GoogleMaps>(null);
  // Number of the latest report, shared by `onMove` and `onSettle`.
  const newest = useRef(0);
  const size = useRef<Size>({ width: 0, height: 0 });

  useImperativeHandle(ref, () => ({
    moveCamera({ latitude, longitude, ...camera }, duration = ANIMATION) {
      const center = { latitude, longitude };
      // A centre that can't be on a map is left out; zoom, heading and pitch are still applied.
      map.current?.animateCamera({ ...camera, ...(isOnMap(center) && { center }) }, { duration });
    },
  }));

  /** The region is that of the screen's corners, which a turned map moves apart. The camera knows the true centre and zoom. */
  async function report(tell: MapViewProps['onMove'], region: Region) {
    // Reading the camera takes time, so reports can overlap. If report 2 starts while 1 is
    // waiting, 1 finds `newest` at 2 and is dropped, so an old move can't arrive after the settle
    // that followed it.
    newest.current += 1;
    const asked = newest.current;
    const camera = await map.current?.getCamera().catch(() => undefined);
    // Also stops when the map is gone, the camera can't be read, or the region has no width.
    if (!camera || asked !== newest.current || !(region.longitudeDelta > 0)) return;
    // The deltas stay those of the region; the camera's centre overrides its latitude and
    // longitude.
    tell?.({
      region: { ...region, ...camera.center },
      zoom: camera.zoom ?? initialCamera.zoom,
      heading: camera.heading,
      ...size.current,
    });
  }

  const { latitude, longitude, zoom } = initialCamera;
  return (
    <GoogleMaps
      ref={map}
      provider={PROVIDER_GOOGLE}
      initialCamera={{ center: { latitude, longitude }, zoom, heading: 0, pitch: 0 }}
      minZoomLevel={minZoom}
      maxZoomLevel={maxZoom}
      onRegionChange={(region: Region) => void report(props.onMove, region)}
      onRegionChangeComplete={(region: Region) => void report(props.onSettle, region)}
      onLayout={({ nativeEvent: { layout } }: LayoutChangeEvent) => {
        size.current = { width: layout.width, height: layout.height };
      }}
      onPanDrag={() => props.onDrag?.()}
      showsUserLocation={showsUser}
      // The library's own `followsUserLocation` does nothing on Android.
      onUserLocationChange={({ nativeEvent: { coordinate } }: UserLocationChangeEvent) => {
        // `followsUser` is checked for each location, and only the centre is given, so the user's
        // zoom is kept.
        if (props.followsUser && coordinate) map.current?.animateCamera({ center: coordinate });
      }}
      showsMyLocationButton={false}
      showsCompass={false}
      toolbarEnabled={false}
      zoomControlEnabled={false}
      moveOnMarkerPress={false}
      userInterfaceStyle="light"
      accessibilityLabel={label}
      style={[{ flex: 1 }, style]}
    >
      {children}
    </GoogleMaps>
  );
}

/**
 * Fractions of the marker's size: y 1 puts its lower edge on the position, as a pin needs.
 */
const ANCHORS = { center: { x: 0.5, y: 0.5 }, bottom: { x: 0.5, y: 1 } };

export function GoogleMarker({
  position,
  label,
  onPress,
  anchor = 'center',
  layer,
  isLive,
  children,
}: MapMarkerViewProps) {
  // prettier-ignore
  if (!isOnMap(position)) return null;
  // `tracksViewChanges` has the library redraw the marker as its content changes, which costs
  // time, so it depends on `isLive`.
  return (
    <Marker
      coordinate={position}
      anchor={ANCHORS[anchor]}
      zIndex={layer}
      tracksViewChanges={isLive}
      onPress={onPress}
      accessibilityLabel={label}
    >
      {children}
    </Marker>
  );
}

/**
 * Uses `camera` instead of `initialCamera`, so new coordinates or a new zoom change the picture.
 * Lite mode draws a still image, and without pointer events a touch goes to whatever surrounds it.
 */
export function GooglePicture({ latitude, longitude, zoom, style }: MapPictureProps) {
  return (
    <GoogleMaps
      provider={PROVIDER_GOOGLE}
      camera={{ center: { latitude, longitude }, zoom, heading: 0, pitch: 0 }}
      liteMode
      pointerEvents="none"
      toolbarEnabled={false}
      userInterfaceStyle="light"
      style={style}
    />
  );
}
