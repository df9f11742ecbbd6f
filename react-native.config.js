/**
 * The native code of outside services, and the setting that each needs. Without it, some of them crash the app at start,
 * so they are left out of the build. The app then finds them missing (`isLinked`).
 */
const SETTINGS = {
  '@react-native-firebase/app': 'GOOGLE_SERVICES_JSON',
  '@react-native-firebase/auth': 'GOOGLE_SERVICES_JSON',
  '@react-native-firebase/crashlytics': 'GOOGLE_SERVICES_JSON',
  '@react-native-firebase/messaging': 'GOOGLE_SERVICES_JSON',
  'react-native-google-mobile-ads': 'EXPO_PUBLIC_AD_APP_ID',
  'react-native-maps': 'EXPO_PUBLIC_GOOGLE_MAPS_KEY',
};

const leftOut = Object.keys(SETTINGS).filter(name => !process.env[SETTINGS[name]]);

export default { dependencies: Object.fromEntries(leftOut.map(name => [name, { platforms: { android: null } }])) };
