import { takeEndpoints } from './buildEndpoints';

/** The back-end's URLs, from the build's variables or the page's origin. */
export const END_POINT = takeEndpoints();
