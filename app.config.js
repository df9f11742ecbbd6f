import { readFileSync } from 'node:fs';

const release = JSON.parse(readFileSync(new URL('src/core/platform/deviceInfo/release.json', import.meta.url), 'utf8'));

/** Name, rights and build settings of the app. Plain JavaScript: Expo reads it without a compiler. */
export default {
  name: 'VemoChat',
  slug: 'vemochat',
  version: release.version,
  scheme: 'vemochat',
  orientation: 'default',
  userInterfaceStyle: 'automatic',
  icon: './assets/icon.png',
  platforms: ['android', 'web'],
  android: {
    package: 'app.vemochat',
    versionCode: release.buildNumber,
    adaptiveIcon: { foregroundImage: './assets/icon-foreground.png', backgroundColor: '#8653F5' },
    // The system's backup would carry the database without the key that the secrets need.
    allowBackup: false,
    permissions: [
      'ACCESS_COARSE_LOCATION',
      'ACCESS_FINE_LOCATION',
      'ACCESS_MEDIA_LOCATION',
      'CAMERA',
      'POST_NOTIFICATIONS',
      'READ_CONTACTS',
      'READ_MEDIA_IMAGES',
      'READ_MEDIA_VIDEO',
      'RECORD_AUDIO',
      'VIBRATE',
    ],
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/favicon.png' },
  plugins: [
    [
      'expo-splash-screen',
      {
        image: './assets/splash.png',
        imageWidth: 160,
        backgroundColor: '#FFFFFF',
        dark: { backgroundColor: '#101418', image: './assets/splash.png' },
      },
    ],
    ['expo-build-properties', { android: { usesCleartextTraffic: false } }],
    'expo-asset',
    'expo-audio',
    'expo-font',
    'expo-image',
    'expo-localization',
    'expo-location',
    'expo-media-library',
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
    'expo-sqlite',
    'expo-status-bar',
  ],
  experiments: { reactCompiler: true, tsconfigPaths: true },
};
