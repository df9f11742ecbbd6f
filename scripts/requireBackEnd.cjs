/**
 * Wraps Metro's resolver, the one hook that every kind of build passes with its platform. A browser falls back on the
 * host that served the page; an Android app without an address could reach nothing, so its build fails.
 */
module.exports = resolveRequest => (context, moduleName, platform) => {
  if (platform === 'android' && !process.env.EXPO_PUBLIC_API_URL) {
    throw new Error(
      'An Android build needs the address of its back-end: set EXPO_PUBLIC_API_URL, or use `npm run android` for the local one.',
    );
  }
  return resolveRequest(context, moduleName, platform);
};
