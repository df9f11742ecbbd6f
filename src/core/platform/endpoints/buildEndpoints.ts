import { pageOrigin } from './pageOrigin';

export interface Endpoints {
  /** No trailing "/"; the same goes for `API_TOVIK_URL`. */
  API_URL: string;
  /** The API for business features. */
  API_TOVIK_URL: string;
  /** Ends in "/"; the same goes for `TOVIK_MEDIA_HOST`. */
  MEDIA_HOST: string;
  TOVIK_MEDIA_HOST: string;
  API_VERSION: string;
  DOWNLOAD_URL: { ANDROID: string; IOS: string };
  /** Flags and form templates. No "/" at the end. */
  CONTENT_HOST: string;
  /** URL prefix of the online document viewer; the document's URL is appended. */
  DOCUMENT_VIEWER: string;
}

/** The bundler inlines these variables, which only works if each `process.env.NAME` is written out in full. */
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
 * For clients under Node, which have no build-time variables and no page origin. Call it before importing the rest of
 * the app, which reads the endpoints once.
 */
export function setEndpoints(endpoints: Partial<Endpoints>) {
  if (areTaken) throw new Error('The endpoints are in use already: set them before the app is loaded.');
  given = { ...given, ...endpoints };
}

const withoutSlash = (address: string) => address.replace(/\/+$/, '');
const withSlash = (address: string) => `${withoutSlash(address)}/`;

/**
 * Missing endpoints default to the API host, which defaults to the page's origin: the local back-end serves everything
 * from one address.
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
