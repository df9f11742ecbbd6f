import { Linking, PermissionsAndroid, Platform, type Permission as SystemPermission } from 'react-native';
import {
  PERMISSION_RESULTS,
  type Permission,
  type PermissionRecord,
  type PermissionResult,
  type Permissions,
} from './types';

const { GRANTED, DENIED, BLOCKED, LIMITED } = PERMISSION_RESULTS;

/** The API level that introduced each permission. On older levels it counts as granted. */
const SINCE: Partial<Record<Permission, number>> = {
  ACCESS_MEDIA_LOCATION: 29,
  BLUETOOTH_SCAN: 31,
  BLUETOOTH_CONNECT: 31,
  READ_MEDIA_IMAGES: 33,
  READ_MEDIA_VIDEO: 33,
  POST_NOTIFICATIONS: 33,
};

const exists = (permission: Permission) => Number(Platform.Version) >= (SINCE[permission] ?? 0);

const systemName = (permission: Permission) => `android.permission.${permission}` as SystemPermission;

/** Access to only the photos that the user has selected (API level 34). */
const CHOSEN_PHOTOS = PermissionsAndroid.PERMISSIONS.READ_MEDIA_VISUAL_USER_SELECTED!;

const isForPhotos = (permission: Permission) => permission === 'READ_MEDIA_IMAGES' || permission === 'READ_MEDIA_VIDEO';

const hasChosenPhotos = async () => Number(Platform.Version) >= 34 && PermissionsAndroid.check(CHOSEN_PHOTOS);

async function check(permission: Permission): Promise<PermissionResult> {
  if (!exists(permission) || (await PermissionsAndroid.check(systemName(permission)))) return GRANTED;
  return isForPhotos(permission) && (await hasChosenPhotos()) ? LIMITED : DENIED;
}

/** Permissions that must be requested together with this one. */
function companionsOf(permission: Permission): SystemPermission[] {
  const { ACCESS_COARSE_LOCATION, WRITE_EXTERNAL_STORAGE } = PermissionsAndroid.PERMISSIONS;
  // From API level 31 on, a request for fine location without coarse location is ignored.
  if (permission === 'ACCESS_FINE_LOCATION') return [ACCESS_COARSE_LOCATION!];
  // The media library can't read without write permission.
  if (permission === 'READ_EXTERNAL_STORAGE') return [WRITE_EXTERNAL_STORAGE!];
  return isForPhotos(permission) && Number(Platform.Version) >= 34 ? [CHOSEN_PHOTOS] : [];
}

async function requestAll(wanted: readonly Permission[]): Promise<PermissionRecord> {
  const known = wanted.filter(exists);
  const asked = [...new Set([...known.map(systemName), ...known.flatMap(companionsOf)])];
  const answers = asked.length > 0 ? await PermissionsAndroid.requestMultiple(asked) : undefined;
  const results = PermissionsAndroid.RESULTS;

  const record: PermissionRecord = {};
  for (const permission of wanted) {
    const answer = exists(permission) ? answers?.[systemName(permission)] : results.GRANTED;
    if (answer === results.GRANTED) record[permission] = GRANTED;
    else if (isForPhotos(permission) && answers?.[CHOSEN_PHOTOS] === results.GRANTED) record[permission] = LIMITED;
    else record[permission] = answer === results.NEVER_ASK_AGAIN ? BLOCKED : DENIED;
  }
  return record;
}

export const permissions: Permissions = {
  check,
  requestAll,
  request: async permission => (await requestAll([permission]))[permission] ?? DENIED,
  openSettings: () => Linking.openSettings(),
};
