import { getVersion, Map as MapLibre, setWorkerUrl, type MapOptions } from 'maplibre-gl';
import { addGroundImages } from './groundImages';
import { mapStyles } from './mapStyles';

/** The library counts its levels from an earth that is 512 points wide, the app from one of 256. */
export const LEVELS_AHEAD = 1;

let isPrepared = false;

/** Android's web view shows the map as a file, and lets a file start a worker only from text that it has read itself. */
function workerAddress() {
  const name = `maplibre-gl-worker.mjs?v=${getVersion()}`;
  if (window.location.protocol !== 'file:') return `/${name}`;
  const request = new XMLHttpRequest();
  request.open('GET', new URL(name, document.baseURI), false);
  request.send();
  return URL.createObjectURL(new Blob([request.responseText], { type: 'text/javascript' }));
}

function prepare() {
  if (isPrepared) return;
  isPrepared = true;
  setWorkerUrl(workerAddress());
  document.head.append(Object.assign(document.createElement('style'), { textContent: mapStyles }));
}

/** Undefined in a browser without WebGL. */
export function openLibrary(options: MapOptions & { container: HTMLElement }) {
  prepare();
  try {
    const map = new MapLibre({
      attributionControl: false,
      // Without a style no frame is drawn, so the map wouldn't move until its ground has been read.
      style: { version: 8, sources: {}, layers: [] },
      // Hangul and Vietnamese are drawn with the app's own face.
      localIdeographFontFamily: 'NotoSansKR-Regular, system-ui, sans-serif',
      ...options,
    });
    addGroundImages(map);
    return map;
  } catch (error) {
    console.debug('This browser can draw no map.', error);
    options.container.replaceChildren();
    return undefined;
  }
}
