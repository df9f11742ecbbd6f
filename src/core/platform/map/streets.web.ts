import type { GeoJSONSource, Map as MapLibre, MapSourceDataEvent, StyleSpecification } from 'maplibre-gl';
import type { Position } from '../position/types';
import { AFAR_ZOOM, CLOSE_ZOOM, groundAround, groundFromAfar, wholeGround } from './ground/groundData';
import { groundColors, groundStyle } from './ground/groundStyle';

const ADDRESS = process.env.EXPO_PUBLIC_MAP_STYLE_URL;
/** Milliseconds. Pictures of the map wait for its streets. */
const PATIENCE = 10_000;

async function fetchStreets(address: string) {
  const response = await fetch(address, { signal: AbortSignal.timeout(PATIENCE) });
  if (!response.ok) throw new Error(`The map's style can't be fetched: ${response.status}`);
  return (await response.json()) as StyleSpecification;
}

const withStreets = new WeakSet<MapLibre>();

export const hasStreets = (map: MapLibre) => withStreets.has(map);

const beingRead = new WeakMap<MapLibre, Promise<void>>();

/** Resolves once the map has what lies where it stands. It then still has to draw that. */
export const groundIsRead = (map: MapLibre) => beingRead.get(map);

/** Somewhat before a screen shows more than the surroundings, since the whole earth takes a moment. */
const WIDE_ZOOM = CLOSE_ZOOM + 1;
/** Degrees from the middle, after which the next surroundings are drawn: a screen's height before their edge. */
const FAR = 1.5;
/** Closer to the date line than this, surroundings would end there. */
const LAST_LONGITUDE = 175;

const centreOf = (map: MapLibre): Position => {
  const { lat: latitude, lng: longitude } = map.getCenter();
  return { latitude, longitude };
};
const isFar = (from: Position, to: Position) =>
  Math.abs(from.latitude - to.latitude) > FAR || Math.abs(from.longitude - to.longitude) > FAR;

const isWide = (map: MapLibre) => map.getZoom() < WIDE_ZOOM || Math.abs(map.getCenter().lng) > LAST_LONGITUDE;

/** Of the ground: what lies around a place, or the earth. */
type Extent = Position | 'earth' | 'earth from afar';

const extentFor = (map: MapLibre): Extent =>
  isWide(map) ? (map.getZoom() < AFAR_ZOOM ? 'earth from afar' : 'earth') : centreOf(map);

function readGround(extent: Extent, language: string) {
  if (extent === 'earth') return wholeGround(language);
  return extent === 'earth from afar' ? groundFromAfar(language) : groundAround(extent, language);
}

/**
 * Shows the app's own ground at once, and streets while there is a connection and an address to get them from. Returns
 * what stops that.
 */
export function drawGround(map: MapLibre, language: string) {
  let isOver = false;
  /** Of the ground that is drawn or being read. Undefined beneath streets. */
  let extent: Extent | undefined;
  /** Rises with whatever is to be drawn next, so that what was read for an earlier view is dropped. */
  let turn = 0;

  async function replaceGround() {
    turn += 1;
    const asked = turn;
    const wanted = extentFor(map);
    extent = wanted;
    const ground = await readGround(wanted, language);
    if (isOver || asked !== turn) return;
    if (!map.getSource('land')) map.setStyle(groundStyle(ground), { diff: false });
    else for (const [name, data] of Object.entries(ground)) void map.getSource<GeoJSONSource>(name)?.setData(data);
  }
  function showGround() {
    withStreets.delete(map);
    const isRead = replaceGround();
    beingRead.set(map, isRead);
    return isRead;
  }
  /** Most people stay near by, and never need the whole earth. */
  const zoomGround = () => {
    if (!extent || extent === 'earth') return;
    if (extent === 'earth from afar' ? map.getZoom() >= AFAR_ZOOM : isWide(map)) void showGround();
  };
  const moveGround = () => {
    zoomGround();
    if (typeof extent === 'object' && isFar(centreOf(map), extent)) void showGround();
  };
  const showStreets = async () => {
    if (!ADDRESS) return;
    try {
      const streets = await fetchStreets(ADDRESS);
      if (isOver) return;
      turn += 1;
      extent = undefined;
      withStreets.add(map);
      map.setStyle(streets, { diff: false });
    } catch (error) {
      console.debug('The map has no streets.', error);
    }
  };
  const fillSea = ({ sourceId, isSourceLoaded, tile }: MapSourceDataEvent) => {
    if (sourceId === 'land' && isSourceLoaded && tile && map.getLayer('water'))
      map.setPaintProperty('water', 'background-color', groundColors.water);
  };
  /** Without a connection, streets would end at the edge of what has been seen. */
  const withdrawStreets = () => {
    if (hasStreets(map)) void showGround();
  };

  beingRead.set(map, showGround().then(showStreets));
  map.on('zoom', zoomGround);
  map.on('moveend', moveGround);
  map.on('sourcedata', fillSea);
  map.on('error', withdrawStreets);
  window.addEventListener('offline', withdrawStreets);
  window.addEventListener('online', showStreets);
  const stop = () => {
    isOver = true;
    map.off('zoom', zoomGround);
    map.off('moveend', moveGround);
    map.off('sourcedata', fillSea);
    map.off('error', withdrawStreets);
    window.removeEventListener('offline', withdrawStreets);
    window.removeEventListener('online', showStreets);
  };
  map.once('remove', stop);
  return stop;
}
