import { readFileSync } from 'node:fs';

const release = JSON.parse(readFileSync(new URL('src/core/platform/deviceInfo/release.json', import.meta.url), 'utf8'));

/** Each face is a family of its own, under the name that the app's styles use. */
const face = (name, weight) => ({
  fontFamily: `NotoSansKR-${name}`,
  fontDefinitions: [
    { path: `@expo-google-fonts/noto-sans-kr/${weight}${name}/NotoSansKR_${weight}${name}.ttf`, weight },
  ],
});

/** The first path segments of the links that open a place in the app. */
const LINK_TYPES = ['channel', 'chat', 'map_post', 'media_info', 'open_chat', 'profile', 'referral'];

/** Without these filters Android opens a shared link in the browser. It only verifies hosts that are reached by HTTPS. */
const linkFilter = data => ({ action: 'VIEW', autoVerify: true, category: ['BROWSABLE', 'DEFAULT'], data });

function appLinkFilters(address) {
  if (!address?.startsWith('https://')) return [];
  const { hostname: host } = new URL(address);
  return [linkFilter(LINK_TYPES.map(type => ({ scheme: 'https', host, pathPrefix: `/${type}/` })))];
}

/** These have a filter of their own, since Android would ask for the paths of the others here, too. */
function shortLinkFilters(host) {
  if (!host) return [];
  return [linkFilter([{ scheme: 'https', host: host.replace(/^https:\/\/|\/.*$/g, '') }])];
}

/** Without its setting, an outside service's native code isn't built either (`react-native.config.js`). */
const {
  EXPO_PUBLIC_AD_APP_ID: adAppId,
  EXPO_PUBLIC_DYNAMIC_LINK_HOST: shortLinkHost,
  EXPO_PUBLIC_GOOGLE_MAPS_KEY: googleMapsKey,
  EXPO_PUBLIC_SHORT_LINK_KEY: shortLinkKey,
  GOOGLE_SERVICES_JSON: firebaseKeyFile,
} = process.env;

/** Name, rights and build settings of the app. Plain JavaScript: Expo reads it without a compiler. */
export default {
  name: 'VemoChat',
  slug: 'vemochat',
  version: release.version,
  scheme: 'vemochat',
  orientation: 'default',
  // The app's theme doesn't follow the system's; in a dark one, Android would write white into the app's white fields.
  userInterfaceStyle: 'light',
  icon: './assets/icon.png',
  platforms: ['android', 'web'],
  android: {
    package: 'app.vemochat',
    versionCode: release.buildNumber,
    adaptiveIcon: { foregroundImage: './assets/icon-foreground.png', backgroundColor: '#8653F5' },
    // The system's backup would carry the database without the key that the secrets need.
    allowBackup: false,
    intentFilters: [
      ...appLinkFilters(process.env.EXPO_PUBLIC_APP_LINK_URL || process.env.EXPO_PUBLIC_API_URL),
      ...shortLinkFilters(shortLinkKey && shortLinkHost),
    ],
    permissions: [
      'ACCESS_COARSE_LOCATION',
      'ACCESS_FINE_LOCATION',
      'ACCESS_MEDIA_LOCATION',
      'BLUETOOTH_CONNECT',
      'BLUETOOTH_SCAN',
      'CAMERA',
      'POST_NOTIFICATIONS',
      'READ_CONTACTS',
      'READ_MEDIA_IMAGES',
      'READ_MEDIA_VIDEO',
      'RECORD_AUDIO',
      'VIBRATE',
    ],
    blockedPermissions: ['android.permission.SYSTEM_ALERT_WINDOW', 'android.permission.WRITE_CONTACTS'],
    googleServicesFile: firebaseKeyFile,
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/favicon.png' },
  plugins: [
    ['expo-splash-screen', { image: './assets/splash.png', imageWidth: 160, backgroundColor: '#FFFFFF' }],
    // A debug build overrides this, and so reaches the local back-end over plain HTTP.
    ['expo-build-properties', { android: { usesCleartextTraffic: false } }],
    'expo-asset',
    ['expo-audio', { enableBackgroundPlayback: false }],
    'expo-camera',
    ['expo-font', { android: { fonts: [face('Regular', 400), face('Medium', 500), face('Bold', 700)] } }],
    'expo-iap',
    'expo-image',
    'expo-localization',
    'expo-location',
    ['expo-media-library', { granularPermissions: ['photo', 'video'] }],
    [
      'expo-notifications',
      {
        icon: './assets/notification.png',
        color: '#8653F5',
        sounds: ['sound_1.wav', 'sound_2.wav', 'sound_3.wav', 'sound_default.wav'].map(
          file => `./src/core/platform/sounds/files/${file}`,
        ),
      },
    ],
    'expo-secure-store',
    [
      'expo-sharing',
      { android: { enabled: true, singleShareMimeTypes: ['text/plain', '*/*'], multipleShareMimeTypes: ['*/*'] } },
    ],
    './scripts/withChangedSettings.cjs',
    './scripts/withPlainReturn.cjs',
    './scripts/withSharedTextFiles.cjs',
    'expo-sqlite',
    'expo-status-bar',
    'expo-video',
    ...(googleMapsKey ? [['react-native-maps', { androidGoogleMapsApiKey: googleMapsKey }]] : []),
    ...(adAppId ? [['react-native-google-mobile-ads', { androidAppId: adAppId }]] : []),
    ...(firebaseKeyFile ? ['app', 'crashlytics', 'messaging'].map(name => `@react-native-firebase/${name}`) : []),
  ],
  experiments: { reactCompiler: true, tsconfigPaths: true },
};
