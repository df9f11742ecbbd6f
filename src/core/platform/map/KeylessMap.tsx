import { useImperativeHandle, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import PageMap, { type CameraOrder } from './PageMap';
import { ViewportContext } from './PlacedMarker';
import type { MapPictureProps, MapViewport, MapViewProps } from './types';

/**
 * Stands in for the Google map, which crashes the app when it is mounted without a key: the browser's map in a web view,
 * with the markers above it.
 */
export function KeylessMap({ ref, children, style, onMove, onSettle, onDrag, ...props }: MapViewProps) {
  const [viewport, setViewport] = useState<MapViewport>();
  const [order, setOrder] = useState<CameraOrder>();
  useImperativeHandle(ref, () => ({
    moveCamera: (camera, milliseconds) => setOrder(last => ({ camera, milliseconds, turn: (last?.turn ?? 0) + 1 })),
  }));

  return (
    <View style={[styles.map, style]}>
      <PageMap
        {...props}
        dom={{
          style: StyleSheet.absoluteFill,
          scrollEnabled: false,
          overScrollMode: 'never',
          useExpoDOMWebView: false,
        }}
        order={order}
        onMove={async shown => {
          setViewport(shown);
          onMove?.(shown);
        }}
        onSettle={async shown => {
          setViewport(shown);
          onSettle?.(shown);
        }}
        onDrag={async () => onDrag?.()}
      />
      <ViewportContext value={viewport}>{children}</ViewportContext>
    </View>
  );
}

/** A list would need a web view for each picture, so there it is just the ground's colour. */
export const KeylessPicture = ({ style }: MapPictureProps) => <View style={[style, styles.ground]} />;

const styles = StyleSheet.create({
  map: { flex: 1, overflow: 'hidden' },
  ground: { backgroundColor: '#F7F5EC' },
});
