import type { Map as MapLibre } from 'maplibre-gl';
import type { Size } from './geometry';
import { LEVELS_AHEAD, openLibrary } from './openLibrary';
import { drawGround, groundIsRead, hasStreets } from './streets';
import type { MapPictureProps } from './types';

type Wanted = Omit<MapPictureProps, 'style'> & Size;

/** Closer than this, the app's own ground has nothing to show. */
const CLOSEST_GROUND = 11;
/** A map that takes no more pictures gives its memory back. */
const REST = 10_000;

let studio: { map?: MapLibre; container: HTMLElement; language: string } | undefined;
let closing: ReturnType<typeof setTimeout>;

/** One hidden map takes all pictures, since a browser allows a page only a few maps. */
function openStudio({ latitude, longitude, language }: Wanted) {
  if (studio?.language === language) return studio;
  closeStudio();
  const container = document.createElement('div');
  container.ariaHidden = 'true';
  container.style.cssText = 'position: fixed; left: -9999px; top: 0; width: 100px; height: 100px';
  document.body.append(container);
  const map = openLibrary({
    container,
    // Opened near its first picture, it begins with what lies there instead of the whole earth.
    center: [longitude, latitude],
    zoom: CLOSEST_GROUND - LEVELS_AHEAD,
    interactive: false,
    fadeDuration: 0,
    canvasContextAttributes: { preserveDrawingBuffer: true },
  });
  if (map) drawGround(map, language);
  // A browser takes the means of drawing away from a page that it has put aside.
  map?.once('webglcontextlost', closeStudio);
  studio = { map, container, language };
  return studio;
}

function closeStudio() {
  studio?.map?.remove();
  studio?.container.remove();
  studio = undefined;
}

const drawn = (map: MapLibre) =>
  new Promise((resolve, reject) => {
    map.once('idle', resolve);
    map.once('remove', reject);
  });

async function shoot(wanted: Wanted) {
  const { latitude, longitude, zoom, width, height } = wanted;
  clearTimeout(closing);
  const { map, container } = openStudio(wanted);
  if (!map) return undefined;
  container.style.width = `${width}px`;
  container.style.height = `${height}px`;
  map.resize();
  map.jumpTo({ center: [longitude, latitude] });
  // A place far from that of the last picture has ground of its own.
  await groundIsRead(map);
  const level = hasStreets(map) ? zoom : Math.min(zoom, CLOSEST_GROUND);
  const isDrawn = drawn(map);
  map.jumpTo({ zoom: level - LEVELS_AHEAD });
  map.triggerRepaint();
  await isDrawn;
  const blob = await new Promise<Blob | null>(resolve => map.getCanvas().toBlob(resolve, 'image/webp', 0.9));
  closing = setTimeout(closeStudio, REST);
  return blob ? URL.createObjectURL(blob) : undefined;
}

const taken = new Map<string, Promise<string | undefined>>();
let last: Promise<unknown> = Promise.resolve();

/** The address of a picture of the map. Undefined if the browser can draw none. */
export function takePicture(wanted: Wanted) {
  const key = JSON.stringify(wanted);
  const known = taken.get(key);
  if (known) return known;
  const picture = last
    .then(() => shoot(wanted))
    .catch(error => {
      console.debug('No picture of the map.', error);
      taken.delete(key);
      return undefined;
    });
  last = picture;
  taken.set(key, picture);
  return picture;
}
