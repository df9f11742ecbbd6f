/** The folder in which the demo's support team answers. */
export const SUPPORT_FOLDER = 'vemochat-support';

/** The way to it, for `EXPO_PUBLIC_TOVIK_SUPPORT_URL` of builds that use this back-end. */
export const SUPPORT_LINK = `/channel/${SUPPORT_FOLDER}`;
