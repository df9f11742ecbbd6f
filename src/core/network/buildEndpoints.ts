import { pageOrigin } from './pageOrigin';

export interface Endpoints {
  /** No "/" at the end, like the next one. */
  API_URL: string;
  /** Serves the businesses. */
  API_TOVIK_URL: string;
  /** Ends in "/", like the next one. */
  MEDIA_HOST: string;
  TOVIK_MEDIA_HOST: string;
  API_VERSION: string;
  DOWNLOAD_URL: { ANDROID: string; IOS: string };
  /** Flags and form templates. No "/" at the end. */
  CONTENT_HOST: string;
  /** Shows a document whose address follows. */
  DOCUMENT_VIEWER: string;
}

/** The build puts values in the place of these names, which only works where each stands in full. */
let given: Partial<Endpoints> = {
  API_URL: process.env.EXPO_PUBLIC_API_URL,
  API_TOVIK_URL: process.env.EXPO_PUBLIC_API_TOVIK_URL,
  MEDIA_HOST: process.env.EXPO_PUBLIC_MEDIA_HOST,
  TOVIK_MEDIA_HOST: process.env.EXPO_PUBLIC_TOVIK_MEDIA_HOST,
  API_VERSION: process.env.EXPO_PUBLIC_API_VERSION,
  DOWNLOAD_URL: process.env.EXPO_PUBLIC_DOWNLOAD_URL_ANDROID
    ? {
        ANDROID: process.env.EXPO_PUBLIC_DOWNLOAD_URL_ANDROID,
        IOS: process.env.EXPO_PUBLIC_DOWNLOAD_URL_IOS ?? '',
      }
    : undefined,
  CONTENT_HOST: process.env.EXPO_PUBLIC_CONTENT_HOST,
  DOCUMENT_VIEWER: process.env.EXPO_PUBLIC_DOCUMENT_VIEWER,
};
let areTaken = false;

/**
 * For a client under Node, which has neither a build nor a page. Call it before anything else of the app is loaded:
 * addresses are constants from then on.
 */
export function setEndpoints(endpoints: Partial<Endpoints>) {
  if (areTaken) throw new Error('The endpoints are in use already: set them before the app is loaded.');
  given = { ...given, ...endpoints };
}

const withoutSlash = (address: string) => address.replace(/\/+$/, '');
const withSlash = (address: string) => `${withoutSlash(address)}/`;

/**
 * Whatever isn't given lies on the API host, and without that on the host that the page came from: the local back-end
 * serves everything from one address.
 */
export function takeEndpoints(): Endpoints {
  areTaken = true;
  const API_URL = withoutSlash(given.API_URL || pageOrigin);
  const MEDIA_HOST = withSlash(given.MEDIA_HOST || API_URL);
  return {
    API_URL,
    API_TOVIK_URL: withoutSlash(given.API_TOVIK_URL || API_URL),
    MEDIA_HOST,
    TOVIK_MEDIA_HOST: withSlash(given.TOVIK_MEDIA_HOST || MEDIA_HOST),
    API_VERSION: given.API_VERSION || 'v1',
    DOWNLOAD_URL: given.DOWNLOAD_URL ?? { ANDROID: API_URL, IOS: API_URL },
    CONTENT_HOST: withoutSlash(given.CONTENT_HOST || API_URL),
    DOCUMENT_VIEWER: given.DOCUMENT_VIEWER || 'https://docs.google.com/gview?embedded=true&url=',
  };
}
