/*
 * Keeps a camera in state and derives from it the viewport that the markers are placed by.
 * Dragging, the wheel and `moveCamera` go through `zoomTo`, which limits the zoom, and then
 * `show`, which stores the camera and reports it: `onMove` at once, `onSettle` after a pause.
 * Nothing is reported until the layout has given the map a width.
 */
import { useEffect, useImperativeHandle, useRef, useState, type PointerEvent } from 'react'; // prettier-ignore
import { StyleSheet, View } from 'react-native';
import type { Position } from '../position/types';
import { isOnMap, regionAt, toPoints, toPosition, type Size } from './geometry';
import { ViewportContext } from './PlacedMarker';
import type { MapViewport, MapViewProps } from './types';

/** How far the wheel turns for one level. */
const WHEEL_PER_LEVEL = 300;
const REST = 200;

const viewportOf = (camera: MapViewProps['initialCamera'], size: Size): MapViewport => ({
  region: regionAt(camera, camera.zoom, size),
  zoom: camera.zoom,
  heading: 0,
  width: size.width,
  height: size.height,
});

/** For a browser without WebGL: the markers in their places on an empty ground, which can be dragged and zoomed. */
export function PlainMap(props: MapViewProps) {
  const { ref, initialCamera, minZoom = 1, maxZoom = 20, label, children, style } = props;
  const [camera, setCamera] = useState(initialCamera);
  const [size, setSize] = useState<Size>({ width: 0, height: 0 });
  const dragged = useRef<{ x: number; y: number } | undefined>(undefined);
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);
  const viewport = viewportOf(camera, size);

  // `space` is passed in by the layout handler, because `size` still holds the old value during
  // that call.
  function show(next: typeof camera, space = size) {
    setCamera(next);
    if (space.width === 0) return;
    const shown = viewportOf(next, space);
    props.onMove?.(shown);
    // A further move within 200 milliseconds starts the wait again, so a whole drag settles once.
    clearTimeout(rest.current);
    rest.current = setTimeout(() => props.onSettle?.(shown), REST);
  }
  useEffect(() => () => clearTimeout(rest.current), []);

  const zoomTo = (level: number, centre: Position = camera) =>
    show({ latitude: centre.latitude, longitude: centre.longitude, zoom: Math.min(Math.max(level, minZoom), maxZoom) });

  // Moves the centre against the pointer: 10 pixels to the right put it 10 points further west, so
  // the ground follows the hand. Without a pressed pointer there is no `from`, and hovering does
  // nothing.
  function drag({ clientX: x, clientY: y }: PointerEvent) {
    const from = dragged.current;
    if (!from) return;
    dragged.current = { x, y };
    const centre = toPoints(camera, camera.zoom);
    zoomTo(camera.zoom, toPosition({ x: centre.x - x + from.x, y: centre.y - y + from.y }, camera.zoom));
  }

  useImperativeHandle(ref, () => ({
    // Jumps without animation. A missing zoom keeps the current one, and a missing or impossible
    // centre keeps the current centre.
    moveCamera: ({ latitude, longitude, zoom = camera.zoom }) => {
      const centre = { latitude, longitude };
      zoomTo(zoom, isOnMap(centre) ? centre : camera);
    },
  }));

  return (
    <View
      style={[styles.ground, style]}
      onLayout={({ nativeEvent: { layout } }) => {
        setSize(layout);
        show(camera, layout);
      }}
    >
      <div
        role="region"
        aria-label={label}
        style={surface}
        onPointerDown={event => {
          dragged.current = { x: event.clientX, y: event.clientY };
          // Moves and the release still arrive here when the pointer leaves the map, so the drag
          // ends properly.
          event.currentTarget.setPointerCapture(event.pointerId);
          props.onDrag?.();
        }}
        onPointerMove={drag}
        onPointerUp={() => (dragged.current = undefined)}
        onWheel={({ deltaY }) => zoomTo(camera.zoom - deltaY / WHEEL_PER_LEVEL)}
      />
      <ViewportContext value={viewport}>{children}</ViewportContext>
    </View>
  );
}

/**
 * Without `touchAction: 'none'` the browser would take a finger's drag for scrolling and cancel
 * the pointer events.
 */
const surface = { position: 'absolute', inset: 0, cursor: 'grab', touchAction: 'none' } as const;

const styles = StyleSheet.create({
  ground: { flex: 1, overflow: 'hidden', backgroundColor: '#F7F5EC' },
});
