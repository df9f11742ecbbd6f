/** The native app has no page origin; its endpoints are set at build time. */
export const pageOrigin = '';
