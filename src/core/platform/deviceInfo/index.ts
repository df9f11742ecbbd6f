/*
 * Describes the device from Expo's constants, with a fallback for each value that may be null.
 */
import { getAndroidId, nativeApplicationVersion, nativeBuildVersion } from 'expo-application';
import { deviceName, modelName, platformApiLevel } from 'expo-device';
import { Platform } from 'react-native';
import { installationId } from './installationId';
import type { DeviceInfo, SystemDescription } from './types';

export const deviceInfo: DeviceInfo = {
  system: Platform as unknown as SystemDescription,
  appVersionName: nativeApplicationVersion ?? '',
  appVersionCode: nativeBuildVersion ?? '',
  getDeviceName: async () => deviceName ?? modelName ?? '',
  // `||` also catches an empty id; the random one is then created once and read from the store
  // afterwards.
  getUniqueId: async () => getAndroidId() || installationId(),
  getApiLevel: async () => platformApiLevel ?? Number(Platform.Version),
};
