import { v4 } from 'uuid';
import { deviceInfo } from '@/core/platform/deviceInfo';
import { random } from '@/core/platform/random';
import { Platform } from './platformInfo';

export const getRealClientType = () => Platform.realOS;
export const getClientType = () => `vemo_chat_${getRealClientType()}`;

/** Ask anew each time: until `updatePlatform` is done, the device's own part is missing. */
export const getDeviceId = () => `${getClientType()}_${Platform.deviceId}`;
export const getDeviceName = () => Platform.deviceName;

export const getAppVersionName = () => deviceInfo.appVersionName;
/** A text of digits; make it a number before comparing. */
export const getAppVersionCode = () => deviceInfo.appVersionCode;

export const isDevEnv = () => process.env.EXPO_PUBLIC_ENV_NAME === 'DEV';

export const uuid = () => v4({ random: random.bytes(16) });

/** A whole number for a text, the same on every device. Not for secrets. */
export function hashCode(text?: string | null): number {
  let hash = 0;
  for (const character of text ?? '') hash = Math.imul(31, hash) + character.charCodeAt(0);
  return hash;
}
