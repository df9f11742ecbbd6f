/**
 * Gives an imported app.config.js Expo's config type, inline because a top-level import would turn
 * this file into a module.
 */
declare module '*/app.config.js' {
  const config: import('expo/config').ExpoConfig;
  export default config;
}
