import i18n from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { permissions } from '@/core/platform/permissions';
import {
  PERMISSION_RESULTS,
  type Permission,
  type PermissionRecord,
  type PermissionResult,
} from '@/core/platform/permissions/types';
import { position } from '@/core/platform/position';
import { showAlertDialog } from '../feedback';
import { Platform } from '../platformInfo';

const { UNAVAILABLE, BLOCKED, DENIED, GRANTED, LIMITED } = PERMISSION_RESULTS;

type Callback = (granted: boolean) => void;

export const locationPermission: Permission = 'ACCESS_FINE_LOCATION';

const isAtLeast = (apiLevel: number) => Number(Platform.Version) >= apiLevel;

export const getPermissionsMediaAndroid = (): Permission[] =>
  isAtLeast(33)
    ? ['READ_MEDIA_VIDEO', 'READ_MEDIA_IMAGES', 'ACCESS_MEDIA_LOCATION']
    : ['READ_EXTERNAL_STORAGE', 'ACCESS_MEDIA_LOCATION'];

const getBluetoothPermissions = (): Permission[] => (isAtLeast(31) ? ['BLUETOOTH_SCAN', 'BLUETOOTH_CONNECT'] : []);

// --- Answers ---

/** Combines the results of several permissions into the most restrictive one. */
export function getPermissionResultByRecord(record: PermissionRecord): PermissionResult {
  const results = Object.values(record);
  if (results.includes(BLOCKED)) return BLOCKED;
  const refused = results.find(result => result === DENIED || result === UNAVAILABLE);
  if (refused) return refused;
  return results.includes(LIMITED) ? LIMITED : GRANTED;
}

const explainRefusal = (message: string) =>
  showAlertDialog({ message, buttons: [{ text: i18n.t('btn_alert_dialog_ok') }] });

const explainBlocked = (message: string, title?: string) =>
  showAlertDialog({
    title,
    message,
    buttons: [{ text: i18n.t('btn_app_got_it'), onPress: () => void permissions.openSettings() }],
  });

/** True if the permission is granted, even for selected photos only. Without a text, a plain refusal shows no alert. */
export function checkPermissionStatus(
  result: PermissionResult,
  title: string | undefined,
  blockedText: string,
  deniedText: string | undefined,
  showBlocked: boolean,
) {
  if (result === GRANTED || result === LIMITED) return true;
  if (result === BLOCKED) {
    if (showBlocked) explainBlocked(blockedText, title);
  } else if (deniedText) explainRefusal(deniedText);
  return false;
}

type Check = (result: PermissionResult, showDenied: boolean, showBlocked: boolean) => boolean;

const explainedBy =
  (denied: TextKey, blocked: TextKey, title?: TextKey): Check =>
  (result, showDenied, showBlocked) =>
    checkPermissionStatus(
      result,
      title && i18n.t(title),
      i18n.t(blocked),
      showDenied ? i18n.t(denied) : undefined,
      showBlocked,
    );

/** For permissions where limited access isn't enough. */
const wholly =
  (check: Check): Check =>
  (result, showDenied, showBlocked) =>
    check(result === LIMITED ? DENIED : result, showDenied, showBlocked);

export const checkCameraStatus = wholly(explainedBy('error_permission_camera', 'error_permissions_camera_blocked'));
const checkLocationStatus = wholly(explainedBy('error_permission_location', 'error_permissions_location_blocked'));
const checkStorageStatus = explainedBy('error_permission_storage', 'error_permissions_storage_blocked');
const checkBluetoothStatus = explainedBy('error_permission_bluetooth', 'error_permissions_bluetooth_blocked');
const checkContactsStatus = explainedBy(
  'error_permissions_contacts_blocked',
  'error_permissions_contacts_blocked',
  'title_access_phone_book',
);

/** An error from the permission service counts as a refusal, so that callers don't wait for ever. */
const orRefusal = (asked: Promise<PermissionResult>) => asked.catch((): PermissionResult => DENIED);

const ask = (permission: Permission) => orRefusal(permissions.request(permission));

const askAll = async (wanted: readonly Permission[]) =>
  getPermissionResultByRecord(wanted.length > 0 ? await permissions.requestAll(wanted) : {});

// --- Requests ---

export const imageVideoStoragePermission = () => permissions.requestAll(['CAMERA', ...getPermissionsMediaAndroid()]);

/** Requests the media permissions at the first run. Shows no alert for a refusal. */
export const requestAllPermissionsOnBoarding = () => permissions.requestAll(getPermissionsMediaAndroid());

export async function requestCameraPermission(showDenied: boolean, showBlocked: boolean, callback: Callback) {
  callback(checkCameraStatus(await ask('CAMERA'), showDenied, showBlocked));
}

export async function requestLocationPermission(showDenied: boolean, showBlocked: boolean, callback: Callback) {
  callback(checkLocationStatus(await ask(locationPermission), showDenied, showBlocked));
}

/** `mayExplain` is asked only once the person has refused: by then, they may have left what it is for. */
export async function isLocationAllowed(mayExplain: () => boolean) {
  const result = await ask(locationPermission);
  const isAllowed = checkLocationStatus(result, false, false);
  if (!isAllowed && mayExplain()) checkLocationStatus(result, true, true);
  return isAllowed;
}

/** For files that are received, saved or picked. None of that needs the camera. */
export const requestImageAndVideoStoragePermission = async (showDenied: boolean, showBlocked: boolean) =>
  checkStorageStatus(await orRefusal(askAll(getPermissionsMediaAndroid())), showDenied, showBlocked);

/** Asks for the camera as well, but only the media permissions decide: a photo can be picked without a camera. */
export async function requestGalleryPermission() {
  const asked = imageVideoStoragePermission().then(record =>
    getPermissionResultByRecord({ ...record, CAMERA: GRANTED }),
  );
  return checkStorageStatus(await orRefusal(asked), true, true);
}

export async function requestFileStoragePermission(showDenied: boolean, showBlocked: boolean, callback: Callback) {
  callback(await requestImageAndVideoStoragePermission(showDenied, showBlocked));
}

export const requestBluetoothPermissions = async (showDenied: boolean, showBlocked: boolean) =>
  checkBluetoothStatus(await orRefusal(askAll(getBluetoothPermissions())), showDenied, showBlocked);

export const requestReadContactPermission = async (showDenied: boolean, showBlocked: boolean) =>
  checkContactsStatus(await ask('READ_CONTACTS'), showDenied, showBlocked);

/** Shows at most one alert for a refusal, the camera's first. Rejects if the permission service fails. */
export async function requestAllPermissionsOnPhotoPicker(callback: Callback) {
  const record = await imageVideoStoragePermission();
  const isGranted =
    checkCameraStatus(record.CAMERA ?? UNAVAILABLE, true, true) &&
    checkStorageStatus(getPermissionResultByRecord(record), true, true);
  callback(isGranted);
}

// --- Checks ---

/** The permission alone is of no use while the device's location service is off. */
export async function isGrantedLocationPermission() {
  const [result, isServiceOn] = await Promise.all([permissions.check(locationPermission), position.isServiceOn()]);
  return result === GRANTED && isServiceOn;
}

export const isGrantedReadContactPermission = async () => (await permissions.check('READ_CONTACTS')) === GRANTED;
