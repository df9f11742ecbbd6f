import { getVersion, Map as MapLibre, setWorkerUrl, type MapOptions } from 'maplibre-gl';
import { addGroundImages } from './groundImages';
import { mapStyles } from './mapStyles';

/** The library counts its levels from an earth that is 512 points wide, the app from one of 256. */
export const LEVELS_AHEAD = 1;

let isPrepared = false;

/** In Android's web view the page is a file, beside which the worker lies. */
function workerAddress() {
  const root = window.location.protocol === 'file:' ? '.' : '';
  return new URL(`${root}/maplibre-gl-worker.mjs?v=${getVersion()}`, document.baseURI);
}

function prepareWith(workerCode: string) {
  isPrepared = true;
  setWorkerUrl(URL.createObjectURL(new Blob([workerCode], { type: 'text/javascript' })));
  document.head.append(Object.assign(document.createElement('style'), { textContent: mapStyles }));
}

async function readWorker() {
  if (isPrepared) return;
  const response = await fetch(workerAddress());
  if (!response.ok) throw new Error(`The map's worker can't be read: ${response.status}`);
  prepareWith(await response.text());
}

let reading: Promise<void> | undefined;

/** Left alone, the library fetches its worker when a map opens, which may be offline. */
export const prepare = () => (reading ??= readWorker().finally(() => (reading = undefined)));

/** In Android's web view there is nothing but the map, and a file can't be fetched. */
function prepareAtOnce() {
  const request = new XMLHttpRequest();
  request.open('GET', workerAddress(), false);
  request.send();
  prepareWith(request.responseText);
}

/** Undefined in a browser without WebGL. */
export function openLibrary(options: MapOptions & { container: HTMLElement }) {
  if (!isPrepared) prepareAtOnce();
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
