/*
 * Answers the same questions as on a device from the user agent, the release file and a stored
 * random id.
 */
import { installationId } from './installationId';
import release from './release.json';
import type { DeviceInfo, SystemDescription } from './types';

/** The order matters: a browser's user agent also contains the names of some browsers below it. */
const browsers = [
  ['Edg/', 'Edge'],
  ['OPR/', 'Opera'],
  ['SamsungBrowser/', 'Samsung Internet'],
  ['Firefox/', 'Firefox'],
  ['Chrome/', 'Chrome'],
  ['Safari/', 'Safari'],
] as const;

function browserName(): string {
  const agent = globalThis.navigator?.userAgent ?? '';
  // An Edge agent also contains "Chrome/" and "Safari/", but "Edg/" is tested first. Without a
  // match, or without a navigator, the name is "Browser".
  return browsers.find(([mark]) => agent.includes(mark))?.[1] ?? 'Browser';
}

const system: SystemDescription = {
  OS: 'web',
  Version: '',
  constants: {},
  // Tests for the key, not the value: a `web` entry that is undefined still wins over `default`.
  select: map => ('web' in map ? map['web'] : map['default']),
};

export const deviceInfo: DeviceInfo = {
  system,
  appVersionName: release.version,
  appVersionCode: String(release.buildNumber),
  getDeviceName: async () => browserName(),
  getUniqueId: async () => installationId(),
  getApiLevel: async () => 0,
};
