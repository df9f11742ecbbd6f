import { globalVariable } from '@/core/utils/globalVariable';

const QUIET_TIME = 1000;

/** True once, and then not again for a second: what is tapped twice, or told of in two ways, opens one screen. */
export function passGuard(flag: 'disableNotificationClick' | 'disableDynamicLink'): boolean {
  if (globalVariable[flag]) return false;
  globalVariable[flag] = true;
  setTimeout(() => (globalVariable[flag] = false), QUIET_TIME);
  return true;
}
