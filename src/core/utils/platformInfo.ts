import { deviceInfo } from '@/core/platform/deviceInfo';
import type { SystemDescription } from '@/core/platform/deviceInfo/types';

export const PLATFORM_IOS = 'ios';
export const PLATFORM_ANDROID = 'android';

const system: SystemDescription = { ...deviceInfo.system };
const isDesktop = String(system.constants['systemName'] ?? '')
  .toLowerCase()
  .startsWith('mac');
const realOS = isDesktop ? 'macos' : system.OS;

/** The system and the device. Don't destructure it at import: the device's values arrive shortly after the start. */
export const Platform = {
  ...system,
  isNative: system.OS !== 'web',
  isDesktop,
  isMacOS: isDesktop,
  isElectron: false,
  isPad: system.isPad ?? false,
  isStandalone: true,
  supportsTouch: true,
  realOS,
  isAndroid34OrAbove: system.OS === PLATFORM_ANDROID && Number(system.Version) >= 34,
  /** Empty until `updatePlatform` is done, like the two below. */
  deviceId: '',
  deviceName: '',
  androidLevel: 0,
  selectUsingRealOS: <T>(map: { [system: string]: T }): T | undefined =>
    realOS in map ? map[realOS] : system.select(map),
};

export async function updatePlatform(): Promise<void> {
  const deviceName = await deviceInfo.getDeviceName();
  const deviceId = await deviceInfo.getUniqueId();
  const androidLevel = await deviceInfo.getApiLevel();
  Object.assign(Platform, { deviceName, deviceId, androidLevel });
}

/**
 * Which platform's design the build follows; true in a browser too. To know whether a device service exists, ask the
 * service.
 */
export const isAndroid = () => true;
export const isIOS = () => false;
export const isMobile = () => true;
export const isAboveIOS14 = () => isIOS() && Number(Platform.Version) >= 14;

export const getAndroidVersion = () => deviceInfo.getApiLevel();
