/** The page's origin. Empty under Node, which also loads this file. */
export const pageOrigin = globalThis.location?.origin ?? '';
