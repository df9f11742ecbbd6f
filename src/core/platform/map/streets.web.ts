import type { GeoJSONSource, Map as MapLibre, MapSourceDataEvent, StyleSpecification } from 'maplibre-gl';
import type { Position } from '../position/types';
import { CLOSE_ZOOM, groundAround, wholeGround, type GroundData } from './ground/groundData';
import { groundColors, groundStyle } from './ground/groundStyle';

const ADDRESS = process.env.EXPO_PUBLIC_MAP_STYLE_URL;

async function fetchStreets(address: string) {
  const response = await fetch(address);
  if (!response.ok) throw new Error(`The map's style can't be fetched: ${response.status}`);
  return (await response.json()) as StyleSpecification;
}

const withStreets = new WeakSet<MapLibre>();

export const hasStreets = (map: MapLibre) => withStreets.has(map);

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

/**
 * Shows the app's own ground at once, and streets while there is a connection and an address to get them from. Returns
 * what stops that.
 */
export function drawGround(map: MapLibre, language: string) {
  let isOver = false;
  /** Of the ground that is drawn. Undefined for the whole earth. */
  let middle: Position | undefined;
  const show = (style: StyleSpecification) => void (isOver || map.setStyle(style, { diff: false }));

  const showGround = async () => {
    withStreets.delete(map);
    middle = isWide(map) ? undefined : centreOf(map);
    show(groundStyle(await (middle ? groundAround(middle, language) : wholeGround(language))));
  };
  const replaceGround = (ground: GroundData) => {
    if (isOver || hasStreets(map)) return;
    for (const [name, data] of Object.entries(ground)) void map.getSource<GeoJSONSource>(name)?.setData(data);
  };
  /** Most people stay near by, and never need the whole earth. */
  const widenGround = () => {
    if (!middle || !isWide(map)) return;
    middle = undefined;
    void wholeGround(language).then(replaceGround);
  };
  const moveGround = () => {
    widenGround();
    const centre = centreOf(map);
    if (!middle || !isFar(centre, middle)) return;
    middle = centre;
    void groundAround(centre, language).then(ground => middle === centre && replaceGround(ground));
  };
  const showStreets = async () => {
    if (!ADDRESS) return;
    try {
      const streets = await fetchStreets(ADDRESS);
      withStreets.add(map);
      show(streets);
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

  void showGround().then(showStreets);
  map.on('zoom', widenGround);
  map.on('moveend', moveGround);
  map.on('sourcedata', fillSea);
  map.on('error', withdrawStreets);
  window.addEventListener('offline', withdrawStreets);
  window.addEventListener('online', showStreets);
  const stop = () => {
    isOver = true;
    map.off('zoom', widenGround);
    map.off('moveend', moveGround);
    map.off('sourcedata', fillSea);
    map.off('error', withdrawStreets);
    window.removeEventListener('offline', withdrawStreets);
    window.removeEventListener('online', showStreets);
  };
  map.once('remove', stop);
  return stop;
}
