/*
 * Draws an interactive map in the browser with MapLibre. `BrowserMap` waits until its container
 * can be seen, opens the library's map once, and then passes it by context to the markers, which
 * render their React content into elements that the library positions. Camera moves made before
 * the opening are collected and merged into the starting camera. If the library can't give a map,
 * `PlainMap` is shown instead. Zoom levels differ from the library's by `LEVELS_AHEAD`, which is
 * subtracted on the way in and added on the way out.
 */
import { AttributionControl, Marker, type Map as MapLibre } from 'maplibre-gl';
import { createContext, useContext, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { Pressable, StyleSheet, View } from 'react-native';
import { isOnMap, regionAt, wrapLongitude } from './geometry';
import { LEVELS_AHEAD, openLibrary } from './openLibrary';
import { PlacedMarker } from './PlacedMarker';
import { PlainMap } from './PlainMap';
import { drawGround } from './streets';
import type { MapCamera, MapMarkerViewProps, MapViewport, MapViewProps } from './types';
import { useUserPosition } from './userPosition';

const ANIMATION = 500;

/**
 * Undefined outside an opened map, where `BrowserMarker` falls back to `PlacedMarker`.
 */
const MapContext = createContext<MapLibre | undefined>(undefined);

/**
 * Returns undefined if the library gives no map. A starting point that can't be on a map is
 * replaced by 0, 0 and keeps its zoom.
 */
function openMap(
  container: HTMLElement,
  { initialCamera, minZoom = 1, maxZoom = 20, zoomsAroundCentre }: MapViewProps,
) {
  const { latitude, longitude, zoom } = initialCamera;
  const zoomGesture = zoomsAroundCentre ? ({ around: 'center' } as const) : true;
  const map = openLibrary({
    container,
    scrollZoom: zoomGesture,
    touchZoomRotate: zoomGesture,
    center: isOnMap(initialCamera) ? [wrapLongitude(longitude), latitude] : [0, 0],
    zoom: zoom - LEVELS_AHEAD,
    minZoom: minZoom - LEVELS_AHEAD,
    maxZoom: maxZoom - LEVELS_AHEAD,
  });
  return map?.addControl(new AttributionControl({ compact: false }), 'bottom-left');
}

/** How often a hidden map looks whether it shows again. */
const HIDDEN_PAUSE = 200;

/** Runs it at once, or when the element shows again. Returns what stops the wait. */
function whenSeen(element: HTMLElement, run: () => void) {
  // Stays unset if the element is seen at the first look; clearing it then does nothing.
  let pause: ReturnType<typeof setTimeout>;
  const look = () => {
    // Older web views can't tell.
    if (element.checkVisibility?.({ visibilityProperty: true }) ?? true) run();
    else pause = setTimeout(look, HIDDEN_PAUSE);
  };
  look();
  return () => clearTimeout(pause);
}

/** A map that loads behind another page would hold that up, for its first frames take long. */
function drawOnlyWhenSeen(map: MapLibre) {
  // Bound before the method is replaced below, so that drawing reaches the library's own version.
  const draw = map.triggerRepaint.bind(map);
  let isWaiting = false;
  let stop = () => {};
  // While the map is hidden, any number of requests lead to one wait and one repaint. While it is
  // visible, `whenSeen` runs at once and the request goes straight through.
  map.triggerRepaint = () => {
    if (isWaiting) return;
    isWaiting = true;
    stop = whenSeen(map.getContainer(), () => {
      isWaiting = false;
      draw();
    });
  };
  // A removed map must not be polled or drawn. The arrow function reads `stop` late and so ends
  // the latest wait.
  map.once('remove', () => stop());
}

/**
 * The reverse of the conversion in `openMap`: with `LEVELS_AHEAD` at 1, the library's zoom 11 is
 * reported as 12.
 */
function viewportOf(map: MapLibre): MapViewport {
  const { clientWidth: width, clientHeight: height } = map.getContainer();
  const { lat: latitude, lng: longitude } = map.getCenter();
  const zoom = map.getZoom() + LEVELS_AHEAD;
  const region = regionAt({ latitude, longitude }, zoom, { width, height });
  return { region, zoom, heading: map.getBearing(), width, height };
}

/**
 * Fields that are left out stay as they are on the map, since spreading false or undefined adds
 * nothing. A centre that can't be on a map is dropped too, while zoom, heading and pitch still
 * apply.
 */
function moveCamera(map: MapLibre, { zoom, heading, pitch, ...centre }: Partial<MapCamera>, duration = ANIMATION) {
  map.easeTo({
    ...(isOnMap(centre) && { center: [wrapLongitude(centre.longitude), centre.latitude] }),
    ...(zoom !== undefined && { zoom: zoom - LEVELS_AHEAD }),
    ...(heading !== undefined && { bearing: heading }),
    ...(pitch !== undefined && { pitch }),
    duration,
  });
}

function UserDot({ map, isFollowed }: { map: MapLibre; isFollowed: boolean }) {
  const position = useUserPosition();
  // Runs for a new position and also when following is switched on, so the map then moves without
  // waiting for the next position.
  useEffect(() => {
    if (isFollowed && position) moveCamera(map, position);
  }, [map, isFollowed, position]);
  return (
    position && (
      <BrowserMarker position={position} layer={1}>
        <View style={styles.dot} />
      </BrowserMarker>
    )
  );
}

export function BrowserMap(props: MapViewProps) {
  const { ref, label, language, showsUser = false, followsUser = false, children, style } = props;
  const container = useRef<HTMLDivElement>(null);
  const [map, setMap] = useState<MapLibre | 'unavailable'>();

  // The map for code that runs outside rendering. It is set as soon as the map opens, before the
  // state causes a render, and cleared on unmount.
  const handled = useRef<MapLibre>(undefined);
  /** Where it was told to go before it opened. */
  const early = useRef<Partial<MapCamera>>({});

  // Early moves override the initial camera field by field: a move without a zoom keeps the
  // initial one.
  const open = useEffectEvent(() => {
    const initialCamera = { ...props.initialCamera, ...early.current };
    handled.current = openMap(container.current!, { ...props, initialCamera });
    return handled.current;
  });
  // The listeners are registered once, when the map opens. As an effect event this still calls the
  // callbacks of the latest render.
  const report = useEffectEvent((name: 'onMove' | 'onSettle', opened: MapLibre) => {
    const { clientWidth, clientHeight } = opened.getContainer();
    // A hidden map has no size, and so no region.
    if (clientWidth > 0 && clientHeight > 0) props[name]?.(viewportOf(opened));
  });
  const reportDrag = useEffectEvent(() => props.onDrag?.());

  // Opens one map per mount: with no dependencies, later changes to `initialCamera` or the zoom
  // limits don't open another.
  useEffect(() => {
    let opened: MapLibre | undefined;
    // Opening one takes long too.
    const stop = whenSeen(container.current!, () => {
      opened = open();
      setMap(opened ?? 'unavailable');
      if (!opened) return;
      drawOnlyWhenSeen(opened);
      opened.on('move', () => report('onMove', opened!));
      opened.on('moveend', () => report('onSettle', opened!));
      opened.on('dragstart', () => reportDrag());
      // Opening emits no settle of its own to these listeners, so the starting viewport is
      // reported by hand.
      report('onSettle', opened);
    });
    // The wait is stopped first, or a map could still open after unmounting. Removing an opened
    // map also ends its pending repaint through the `remove` listener.
    return () => {
      stop();
      handled.current = undefined;
      opened?.remove();
    };
  }, []);

  const opened = map === 'unavailable' ? undefined : map;
  // What `drawGround` returns serves as the effect's cleanup, before the ground is drawn in
  // another language or the map goes away.
  useEffect(() => opened && drawGround(opened, language), [opened, language]);
  useEffect(() => opened?.getCanvas().setAttribute('aria-label', label), [opened, label]);
  useImperativeHandle(
    ref,
    () => ({
      moveCamera(camera, milliseconds) {
        // Several early calls add up, and the later one wins for a field that both set.
        if (handled.current) moveCamera(handled.current, camera, milliseconds);
        else early.current = { ...early.current, ...camera };
      },
    }),
    [],
  );

  if (map === 'unavailable') return <PlainMap {...props} />;
  return (
    <View style={[styles.map, style]}>
      <div ref={container} style={wholeSize} />
      {opened && (
        <MapContext value={opened}>
          {showsUser && <UserDot map={opened} isFollowed={followsUser} />}
          {children}
        </MapContext>
      )}
    </View>
  );
}

function LibraryMarker({
  map,
  position,
  label,
  onPress,
  anchor = 'center',
  layer = 0,
  children,
}: MapMarkerViewProps & { map: MapLibre }) {
  // prettier-ignore
  const [marker] = useState(() => {
    // Built in the state initializer, so one element and one marker last through all renders.
    // `anchor` is therefore read once.
    const element = document.createElement('div');
    // A double click on a marker is two presses, and shouldn't zoom the map.
    element.addEventListener('dblclick', event => event.stopPropagation());
    return new Marker({ element, anchor, subpixelPositioning: true });
  });
  const element = marker.getElement();
  const { latitude, longitude } = position;

  useEffect(() => {
    // The position is set before the marker is added, so that the library can place it right away.
    marker.setLngLat([longitude, latitude]).addTo(map);
  }, [marker, map, latitude, longitude]);
  // Kept apart from the effect above, so that a new position moves the marker without this cleanup
  // removing it.
  useEffect(() => () => void marker.remove(), [marker]);
  // A boolean as the dependency: a new `onPress` function in each render doesn't run the effect
  // again.
  const takesTouches = !!onPress;
  useEffect(() => {
    const { style } = marker.getElement();
    style.setProperty('z-index', String(layer));
    // What can't be pressed mustn't keep a press from the marker beneath.
    style.setProperty('pointer-events', takesTouches ? 'auto' : 'none');
  }, [marker, layer, takesTouches]);

  const view = onPress ? (
    <Pressable role="button" aria-label={label} onPress={onPress}>
      {children}
    </Pressable>
  ) : (
    children
  );
  // The portal keeps the content in this React tree, with its contexts, while the DOM nodes sit in
  // the library's element.
  return createPortal(view, element);
}

/** A marker whose position can't be on a map is left out. */
export function BrowserMarker(props: MapMarkerViewProps) {
  // The context is read before the early return, because hooks have to run in the same order in
  // every render.
  const map = useContext(MapContext);
  if (!isOnMap(props.position)) return null;
  return map ? <LibraryMarker {...props} map={map} /> : <PlacedMarker {...props} />;
}

const wholeSize = { position: 'absolute', inset: 0 } as const;

const styles = StyleSheet.create({
  map: { flex: 1, overflow: 'hidden', backgroundColor: '#F7F5EC' },
  dot: {
    width: 18,
    height: 18,
    borderRadius: 9,
    borderWidth: 3,
    borderColor: 'white',
    backgroundColor: '#2F7DF6',
    boxShadow: '0 0 0 6px rgba(47, 125, 246, 0.2), 0 1px 4px rgba(0, 0, 0, 0.4)',
  },
});
