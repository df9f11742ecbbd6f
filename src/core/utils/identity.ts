import { v4 } from 'uuid';
import { deviceInfo } from '@/core/platform/deviceInfo';
import { random } from '@/core/platform/random';
import { Platform } from './platformInfo';

export const getRealClientType = () => Platform.realOS;
export const getClientType = () => `vemo_chat_${getRealClientType()}`;

/** Don't cache it: the device's part is missing until `updatePlatform` is done. */
export const getDeviceId = () => `${getClientType()}_${Platform.deviceId}`;
export const getDeviceName = () => Platform.deviceName;

export const getAppVersionName = () => deviceInfo.appVersionName;
/** A string of digits; convert it to a number before comparing. */
export const getAppVersionCode = () => deviceInfo.appVersionCode;

export const isDevEnv = () => process.env.EXPO_PUBLIC_ENV_NAME === 'DEV';

export const uuid = () => v4({ random: random.bytes(16) });

/** A whole number for a text, the same on every device. Not for secrets. */
export function hashCode(text?: string | null): number {
  let hash = 0;
  for (const character of text ?? '') hash = Math.imul(31, hash) + character.charCodeAt(0);
  return hash;
}
