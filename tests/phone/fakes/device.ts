/** Expo's small modules that describe the device and the build, or set up the window. */
import { randomFillSync } from 'node:crypto';
import release from '@/core/platform/deviceInfo/release.json';
import { APPLICATION_ID } from '../android';
import { ignored, type Fake } from '../border';
import { expoPermission } from './permissions';

export const device: Fake = ({ android }) => ({
  expo: {
    ExpoApplication: {
      applicationId: APPLICATION_ID,
      nativeApplicationVersion: release.version,
      nativeBuildVersion: String(release.buildNumber),
      androidId: 'a1b2c3d4e5f60718',
    },
    ExpoDevice: {
      manufacturer: 'Test',
      deviceName: 'Test phone',
      modelName: 'Test phone',
      platformApiLevel: android.device.apiLevel,
      isDevice: true,
    },
    ExponentConstants: { manifest: '{}', executionEnvironment: 'bare', appOwnership: null },
    ExpoLocalization: {
      getLocales: () => [{ languageTag: 'en-US', languageCode: 'en', regionCode: 'US' }],
      getCalendars: () => [{ timeZone: 'Asia/Seoul' }],
    },
    ExpoCrypto: { getRandomValues: (bytes: Uint8Array) => void randomFillSync(bytes) },
    ExpoSplashScreen: { ...ignored('setOptions', 'hide'), preventAutoHideAsync: async () => true },
    ExpoNavigationBar: { getVisibilityAsync: async () => 'visible' },
    ExpoLocation: {
      getForegroundPermissionsAsync: async () => expoPermission(android, 'android.permission.ACCESS_FINE_LOCATION'),
      hasServicesEnabledAsync: async () => true,
      getLastKnownPositionAsync: async () => null,
      getCurrentPositionAsync: async () => ({ coords: { latitude: 37.5, longitude: 127 } }),
    },
    ExpoAsset: {},
    ExpoClipboard: {},
    ExpoCryptoAES: {},
    ExpoIntentLauncher: {},
    ExpoGo: null,
    ExpoUpdates: null,
    EXDevLauncher: null,
    NativeModulesProxy: null,
    NativeUnimoduleProxy: null,
  },
});
