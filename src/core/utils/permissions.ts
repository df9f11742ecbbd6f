/*
 * Asks the platform for permissions and turns its answers into one yes or no, with a dialog about
 * a refusal where the caller wants one. `request` fetches a result and passes it to `answer`,
 * which judges it and shows at most one dialog; several permissions are first reduced to a single
 * result. The photo picker calls `answer` itself, because it judges one record twice. The checks
 * at the end only read the current state and never prompt.
 */
import i18n from '@/core/i18n/i18n';
import { permissions } from '@/core/platform/permissions';
import {
  PERMISSION_RESULTS,
  type Permission,
  type PermissionRecord,
  type PermissionResult,
} from '@/core/platform/permissions/types';
import { position } from '@/core/platform/position';
import { showAlertDialog } from '@/core/ui/feedback';
import { Platform } from './platformInfo';

const { UNAVAILABLE, BLOCKED, DENIED, GRANTED, LIMITED } = PERMISSION_RESULTS;

type Callback = (granted: boolean) => void;

export const locationPermission: Permission = 'ACCESS_FINE_LOCATION';

/**
 * A version that isn't numeric becomes NaN, which fails the comparison and so counts as an old
 * level.
 */
const isAtLeast = (apiLevel: number) => Number(Platform.Version) >= apiLevel;

/**
 * From API level 33 Android grants images and videos separately, and READ_EXTERNAL_STORAGE no
 * longer opens them. ACCESS_MEDIA_LOCATION is needed to read where a photo was taken.
 */
export const getPermissionsMediaAndroid = (): Permission[] =>
  isAtLeast(33)
    ? ['READ_MEDIA_VIDEO', 'READ_MEDIA_IMAGES', 'ACCESS_MEDIA_LOCATION']
    : ['READ_EXTERNAL_STORAGE', 'ACCESS_MEDIA_LOCATION'];

/**
 * Below API level 31 these two don't exist, so there is nothing to ask for.
 */
const getBluetoothPermissions = (): Permission[] => (isAtLeast(31) ? ['BLUETOOTH_SCAN', 'BLUETOOTH_CONNECT'] : []);

// --- Answers ---

/** One result for many: what stands in the way most. */
export function getPermissionResultByRecord(record: PermissionRecord): PermissionResult {
  // The order of the checks is the ranking: one blocked permission outweighs everything, and
  // limited counts only when nothing was refused. Granted, limited and denied together give
  // denied. An empty record gives granted, on which `askAll` relies.
  const results = Object.values(record);
  if (results.includes(BLOCKED)) return BLOCKED;
  const refused = results.find(result => result === DENIED || result === UNAVAILABLE);
  if (refused) return refused;
  return results.includes(LIMITED) ? LIMITED : GRANTED;
}

const explainRefusal = (message: string) =>
  showAlertDialog({ message, buttons: [{ text: i18n.t('btn_alert_dialog_ok') }] });

/**
 * The button leads to the settings, since the system no longer prompts for a blocked permission.
 */
const explainBlocked = (message: string, title?: string) =>
  showAlertDialog({
    title,
    message,
    buttons: [{ text: i18n.t('btn_app_got_it'), onPress: () => void permissions.openSettings() }],
  });

interface Texts {
  /**
   * Shown only with the `blocked` text; a plain refusal has no title.
   */
  title?: string;
  /** Absent: a refusal for good is not explained. */
  blocked?: string;
  /** Absent: a plain refusal is not explained. */
  denied?: string;
}

/** Whether the permission may be used. A refusal is explained by the texts given. */
function answer(result: PermissionResult, { title, blocked, denied }: Texts, acceptsLimited = true) {
  // Where limited access isn't enough, LIMITED goes on to the plain refusal below, as UNAVAILABLE
  // does.
  if (result === GRANTED || (result === LIMITED && acceptsLimited)) return true;
  if (result === BLOCKED) {
    // Without this text a blocked permission stays unexplained; it doesn't fall back to `denied`.
    if (blocked) explainBlocked(blocked, title);
  } else if (denied) explainRefusal(denied);
  return false;
}

/**
 * Functions, so the texts are looked up at each request and follow the current language instead of
 * the one at loading.
 */
const subjects = {
  camera: () => ({ denied: i18n.t('error_permission_camera'), blocked: i18n.t('error_permissions_camera_blocked') }),
  location: () => ({
    denied: i18n.t('error_permission_location'),
    blocked: i18n.t('error_permissions_location_blocked'),
  }),
  storage: () => ({ denied: i18n.t('error_permission_storage'), blocked: i18n.t('error_permissions_storage_blocked') }),
  bluetooth: () => ({
    denied: i18n.t('error_permission_bluetooth'),
    blocked: i18n.t('error_permissions_bluetooth_blocked'),
  }),
  contacts: () => ({
    denied: i18n.t('error_permissions_contacts_blocked'),
    title: i18n.t('title_access_phone_book'),
    blocked: i18n.t('error_permissions_contacts_blocked'),
  }),
};

/** Asks, and explains a refusal as far as the caller wishes. A permission service that fails counts as a refusal. */
async function request(
  subject: keyof typeof subjects,
  ask: () => Promise<PermissionResult>,
  showDenied: boolean,
  showBlocked: boolean,
  acceptsLimited = true,
) {
  // The type is needed to read `title`, which only the contacts have.
  const { title, denied, blocked }: Texts = subjects[subject]();
  const texts = { title, denied: showDenied ? denied : undefined, blocked: showBlocked ? blocked : undefined };
  // DENIED rather than BLOCKED, so that a failure doesn't send the user to the settings.
  const result = await ask().catch((): PermissionResult => DENIED);
  return answer(result, texts, acceptsLimited);
}

/**
 * With nothing to ask for, the service isn't called and the result is GRANTED.
 */
const askAll = async (wanted: readonly Permission[]) =>
  getPermissionResultByRecord(wanted.length > 0 ? await permissions.requestAll(wanted) : {});

// --- Requests ---

export const imageVideoStoragePermission = () => permissions.requestAll(['CAMERA', ...getPermissionsMediaAndroid()]);

/** The media permissions at the first run, without a word about refusals. */
export const requestAllPermissionsOnBoarding = () => permissions.requestAll(getPermissionsMediaAndroid());

/**
 * The last argument of `request` refuses LIMITED; the location request does the same.
 */
export async function requestCameraPermission(showDenied: boolean, showBlocked: boolean, callback: Callback) {
  callback(await request('camera', () => permissions.request('CAMERA'), showDenied, showBlocked, false));
}

export async function requestLocationPermission(showDenied: boolean, showBlocked: boolean, callback: Callback) {
  callback(await request('location', () => permissions.request(locationPermission), showDenied, showBlocked, false));
}

/**
 * The camera is part of this request, so refusing it alone gives false, explained with the storage
 * texts.
 */
export const requestImageAndVideoStoragePermission = (showDenied: boolean, showBlocked: boolean) =>
  request(
    'storage',
    async () => getPermissionResultByRecord(await imageVideoStoragePermission()),
    showDenied,
    showBlocked,
  );

export async function requestFileStoragePermission(showDenied: boolean, showBlocked: boolean, callback: Callback) {
  callback(await requestImageAndVideoStoragePermission(showDenied, showBlocked));
}

export const requestBluetoothPermissions = (showDenied: boolean, showBlocked: boolean) =>
  request('bluetooth', () => askAll(getBluetoothPermissions()), showDenied, showBlocked);

export const requestReadContactPermission = (showDenied: boolean, showBlocked: boolean) =>
  request('contacts', () => permissions.request('READ_CONTACTS'), showDenied, showBlocked);

/** Explains at most one refusal: the camera's before that of the media. Fails when the permission service does. */
export async function requestAllPermissionsOnPhotoPicker(callback: Callback) {
  // Not caught here: if this fails, the callback isn't called.
  const record = await imageVideoStoragePermission();
  // `&&` stops at a refused camera, which keeps it to one dialog. A camera result missing from the
  // record counts as a plain refusal. Once the second check runs, the camera is granted and can't
  // affect the combined result.
  const isGranted =
    answer(record.CAMERA ?? UNAVAILABLE, subjects.camera(), false) &&
    answer(getPermissionResultByRecord(record), subjects.storage());
  callback(isGranted);
}

// --- Tests ---

/** The permission alone is of no use while the device's location service is off. */
export async function isGrantedLocationPermission() {
  // Both are read at the same time, and a failure of either rejects the whole check. LIMITED isn't
  // enough here.
  const [result, isServiceOn] = await Promise.all([permissions.check(locationPermission), position.isServiceOn()]);
  return result === GRANTED && isServiceOn;
}

export const isGrantedReadContactPermission = async () => (await permissions.check('READ_CONTACTS')) === GRANTED;
