/** Runtime permissions. Nothing is granted until a test answers the system's dialog. */
import type { Android } from '../android';
import type { Fake } from '../border';

const PREFIX = 'android.permission.';

/** One dialog for all that are missing, where a real phone shows one for each group. */
export async function askFor(android: Android, permissions: string[]) {
  const missing = permissions.filter(permission => !android.granted.has(permission));
  if (missing.length === 0) return;
  const text = missing.map(permission => permission.replace(PREFIX, '')).join(', ');
  if ((await android.ask(text, ['Allow', "Don't allow"])) === 'Allow')
    for (const permission of missing) android.granted.add(permission);
}

/** A permission as Expo's modules report it. */
export function expoPermission(android: Android, permission: string) {
  const granted = android.granted.has(permission);
  return { granted, status: granted ? 'granted' : 'denied', canAskAgain: true, expires: 'never' };
}

export const permissions: Fake = ({ android }) => ({
  turbo: {
    PermissionsAndroid: {
      checkPermission: async (permission: string) => android.granted.has(permission),
      async requestMultiplePermissions(wanted: string[]) {
        await askFor(android, wanted);
        return Object.fromEntries(wanted.map(name => [name, android.granted.has(name) ? 'granted' : 'denied']));
      },
    },
  },
});
