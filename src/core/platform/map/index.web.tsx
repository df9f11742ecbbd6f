/*
 * Offers the browser's map, marker and picture under the names the native entry uses.
 */
import { BrowserMap, BrowserMarker } from './BrowserMap';
import { BrowserPicture } from './BrowserPicture';

export { prepare } from './openLibrary';

export const MapView = BrowserMap;
export const MapMarkerView = BrowserMarker;
export const MapPicture = BrowserPicture;
