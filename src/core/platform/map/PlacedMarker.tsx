/*
 * Lays a map's children over it as ordinary views. The map puts its latest viewport into the
 * context, and a marker turns its own position into an offset from the map's middle, so a new
 * viewport moves the markers without the map knowing them.
 */
import { createContext, useContext } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { isOnMap, placeOnScreen } from './geometry';
import type { MapMarkerViewProps, MapViewport } from './types';

/** What a map shows that can't carry views itself. */
export const ViewportContext = createContext<MapViewport | undefined>(undefined);

/** A marker that lies over its map, and is moved along with it. */
export function PlacedMarker({ position, label, onPress, anchor, layer, children }: MapMarkerViewProps) {
  const viewport = useContext(ViewportContext);
  if (!viewport || !isOnMap(position)) return null;
  const { x, y } = placeOnScreen(position, viewport);
  // Percentages refer to the marker's own size: the last two shifts put its middle, or with
  // `anchor` "bottom" its lower edge, on the position.
  return (
    <View
      pointerEvents="box-none"
      style={[
        styles.marker,
        {
          zIndex: layer,
          transform: [{ translateX: x }, { translateY: y }, { translateX: '-50%' }, { translateY: anchor === 'bottom' ? '-100%' : '-50%' }], // prettier-ignore
        },
      ]}
    >
      {onPress ? (
        <Pressable role="button" aria-label={label} onPress={onPress}>
          {children}
        </Pressable>
      ) : (
        children
      )}
    </View>
  );
}

const styles = StyleSheet.create({ marker: { position: 'absolute', left: '50%', top: '50%' } });
