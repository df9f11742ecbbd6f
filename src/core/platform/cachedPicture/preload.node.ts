/** A client without a screen has no picture cache. */
export function preloadPictures(_addresses: string[]) {}
