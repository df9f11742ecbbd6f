import type { GeoJSONSource, Map as MapLibre, MapSourceDataEvent, StyleSpecification } from 'maplibre-gl';
import { CLOSE_ZOOM, groundAround, wholeGround } from './ground/groundData';
import { groundColors, groundStyle } from './ground/groundStyle';

const ADDRESS = process.env.EXPO_PUBLIC_MAP_STYLE_URL;

async function fetchStreets(address: string) {
  const response = await fetch(address);
  if (!response.ok) throw new Error(`The map's style can't be fetched: ${response.status}`);
  return (await response.json()) as StyleSpecification;
}

const withStreets = new WeakSet<MapLibre>();

export const hasStreets = (map: MapLibre) => withStreets.has(map);

/**
 * Shows the app's own ground at once, and streets while there is a connection and an address to get them from. Returns
 * what stops that.
 */
export function drawGround(map: MapLibre, language: string) {
  let isOver = false;
  const show = (style: StyleSpecification) => void (isOver || map.setStyle(style, { diff: false }));

  const showGround = async () => {
    withStreets.delete(map);
    if (map.getZoom() < CLOSE_ZOOM) {
      show(groundStyle(await wholeGround(language)));
      return;
    }
    const { lat: latitude, lng: longitude } = map.getCenter();
    show(groundStyle(groundAround({ latitude, longitude }, language)));
    map.once('idle', () => void extendGround());
  };
  const extendGround = async () => {
    const ground = await wholeGround(language);
    if (isOver || hasStreets(map)) return;
    for (const [name, address] of Object.entries(ground)) void map.getSource<GeoJSONSource>(name)?.setData(address);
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
  map.on('sourcedata', fillSea);
  map.on('error', withdrawStreets);
  window.addEventListener('offline', withdrawStreets);
  window.addEventListener('online', showStreets);
  const stop = () => {
    isOver = true;
    map.off('sourcedata', fillSea);
    map.off('error', withdrawStreets);
    window.removeEventListener('offline', withdrawStreets);
    window.removeEventListener('online', showStreets);
  };
  map.once('remove', stop);
  return stop;
}
