/**
 * Loads each address into an unattached image, so that the browser's HTTP cache can serve it
 * later.
 */
export function preloadPictures(addresses: string[]) {
  for (const address of addresses) new Image().src = address;
}
