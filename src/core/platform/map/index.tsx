import { useEffect, useRef } from 'react';
import MapView, { PROVIDER_GOOGLE, type UserLocationChangeEvent } from 'react-native-maps';
import type { StreetMapProps, StreetMap as Contract } from './types';

function GoogleMap({
  center: { latitude, longitude },
  zoom,
  isInteractive = false,
  followsUser,
  style,
}: StreetMapProps) {
  const map = useRef<MapView>(null);
  useEffect(() => map.current?.animateCamera({ center: { latitude, longitude }, zoom }), [latitude, longitude, zoom]);
  return (
    <MapView
      ref={map}
      provider={PROVIDER_GOOGLE}
      initialCamera={{ center: { latitude, longitude }, zoom, heading: 0, pitch: 0 }}
      liteMode={!isInteractive}
      pointerEvents={isInteractive ? 'auto' : 'none'}
      scrollEnabled={isInteractive}
      zoomEnabled={isInteractive}
      rotateEnabled={isInteractive}
      showsUserLocation
      // The library's own `followsUserLocation` does nothing on Android.
      onUserLocationChange={({ nativeEvent: { coordinate } }: UserLocationChangeEvent) => {
        if (followsUser && coordinate) map.current?.animateCamera({ center: coordinate });
      }}
      showsMyLocationButton={false}
      toolbarEnabled={false}
      zoomControlEnabled={false}
      showsBuildings
      userInterfaceStyle="light"
      style={style}
    />
  );
}

/** Mounting the map without a key crashes the app. */
export const StreetMap: Contract = process.env.EXPO_PUBLIC_GOOGLE_MAPS_KEY ? GoogleMap : undefined;
