import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { permissions } from '@/core/platform/permissions';
import type { Permission, PermissionRecord, PermissionResult } from '@/core/platform/permissions/types';
import { position } from '@/core/platform/position';
import { openModals } from '../feedback';
import { Platform } from '../platformInfo';
import {
  getPermissionResultByRecord,
  getPermissionsMediaAndroid,
  isGrantedLocationPermission,
  isGrantedReadContactPermission,
  requestAllPermissionsOnBoarding,
  requestAllPermissionsOnPhotoPicker,
  requestBluetoothPermissions,
  requestCameraPermission,
  requestFileStoragePermission,
  requestImageAndVideoStoragePermission,
  requestLocationPermission,
  requestReadContactPermission,
} from './permissions';

let answers: PermissionRecord = {};
const answerTo = (permission: Permission): PermissionResult => answers[permission] ?? 'granted';

beforeEach(() => {
  answers = {};
  Platform.Version = 34;
  openModals.setState([], true);
  vi.spyOn(permissions, 'request').mockImplementation(async permission => answerTo(permission));
  vi.spyOn(permissions, 'check').mockImplementation(async permission => answerTo(permission));
  vi.spyOn(permissions, 'requestAll').mockImplementation(async wanted =>
    Object.fromEntries(wanted.map(permission => [permission, answerTo(permission)])),
  );
  vi.spyOn(permissions, 'openSettings').mockResolvedValue();
});
afterEach(() => void vi.restoreAllMocks());

interface Shown {
  title?: string;
  message: string;
  buttons: { onPress?(): void }[];
}

/** Closes the alert that is shown. Returns it, and whether its button opens the settings. */
function shown() {
  const [modal, ...others] = openModals.getState();
  expect(others).toEqual([]);
  if (!modal) return undefined;
  const { title, message, buttons } = modal.props as Shown;
  openModals.setState([], true);
  buttons[0]!.onPress?.();
  const leadsToSettings = vi.mocked(permissions.openSettings).mock.calls.length > 0;
  return { title, message: message.replace('\n', ' '), leadsToSettings };
}

type Request = (showDenied: boolean, showBlocked: boolean) => Promise<boolean>;

const byCallback =
  (ask: (showDenied: boolean, showBlocked: boolean, callback: (granted: boolean) => void) => unknown): Request =>
  (showDenied, showBlocked) =>
    new Promise(resolve => void ask(showDenied, showBlocked, resolve));

const requests: Record<string, [Request, Permission, acceptsLimited: boolean, denied: string, blocked: string]> = {
  camera: [byCallback(requestCameraPermission), 'CAMERA', false, 'Cannot access the camera', "'Camera'"],
  location: [
    byCallback(requestLocationPermission),
    'ACCESS_FINE_LOCATION',
    false,
    'Cannot access location',
    "'Location'",
  ],
  files: [byCallback(requestFileStoragePermission), 'READ_MEDIA_IMAGES', true, 'Cannot access storage', "'Storage'"],
  media: [requestImageAndVideoStoragePermission, 'READ_MEDIA_VIDEO', true, 'Cannot access storage', "'Storage'"],
  contacts: [requestReadContactPermission, 'READ_CONTACTS', true, '', ''],
  bluetooth: [requestBluetoothPermissions, 'BLUETOOTH_CONNECT', true, '', ''],
};

describe.each(Object.entries(requests))('%s', (_, [request, permission, acceptsLimited, denied, blocked]) => {
  test('a refusal shows an alert, and a permanent one offers the settings', async () => {
    for (const result of ['denied', 'unavailable'] as const) {
      answers = { [permission]: result };
      expect(await request(true, true)).toBe(false);
      expect(shown()).toMatchObject({ message: expect.stringContaining(denied), leadsToSettings: false });
    }
    answers = { [permission]: 'blocked' };
    expect(await request(true, true)).toBe(false);
    expect(shown()).toMatchObject({ message: expect.stringContaining(blocked), leadsToSettings: true });
  });

  test('no alert is shown if the caller turns it off', async () => {
    answers = { [permission]: 'denied' };
    expect(await request(false, true)).toBe(false);
    answers = { [permission]: 'blocked' };
    expect(await request(true, false)).toBe(false);
    expect(shown()).toBeUndefined();
  });

  test('granted, or granted in part', async () => {
    expect(await request(true, true)).toBe(true);
    expect(shown()).toBeUndefined();
    answers = { [permission]: 'limited' };
    expect(await request(true, true)).toBe(acceptsLimited);
  });

  test('a permission service that fails is a refusal, and the caller gets an answer', async () => {
    vi.mocked(permissions.request).mockRejectedValue(new Error());
    vi.mocked(permissions.requestAll).mockRejectedValue(new Error());
    expect(await request(false, false)).toBe(false);
    expect(shown()).toBeUndefined();
    expect(await request(true, false)).toBe(false);
    expect(shown()).toMatchObject({ message: expect.stringContaining(denied), leadsToSettings: false });
  });
});

test('only a permanent refusal of contacts has a title', async () => {
  answers = { READ_CONTACTS: 'blocked' };
  await requestReadContactPermission(true, true);
  expect(shown()?.title).toBe('Access Permissions');
  answers = { READ_CONTACTS: 'denied' };
  await requestReadContactPermission(true, true);
  expect(shown()?.title).toBeUndefined();
});

test.each<[PermissionRecord, PermissionResult]>([
  [{ CAMERA: 'granted', READ_MEDIA_VIDEO: 'denied', READ_MEDIA_IMAGES: 'blocked' }, 'blocked'],
  [{ CAMERA: 'granted', READ_MEDIA_VIDEO: 'denied', READ_MEDIA_IMAGES: 'unavailable' }, 'denied'],
  [{ CAMERA: 'granted', READ_MEDIA_IMAGES: 'limited' }, 'limited'],
  [{}, 'granted'],
])('%j together: %s', (record, result) => expect(getPermissionResultByRecord(record)).toBe(result));

test.each([
  [30, ['READ_EXTERNAL_STORAGE', 'ACCESS_MEDIA_LOCATION'], 0],
  [32, ['READ_EXTERNAL_STORAGE', 'ACCESS_MEDIA_LOCATION'], 1],
  [33, ['READ_MEDIA_VIDEO', 'READ_MEDIA_IMAGES', 'ACCESS_MEDIA_LOCATION'], 1],
])('API level %i has its own names for the media', async (level, media, bluetoothQuestions) => {
  Platform.Version = level;
  expect(getPermissionsMediaAndroid()).toEqual(media);
  expect(Object.keys(await requestAllPermissionsOnBoarding())).toEqual(media);
  vi.mocked(permissions.requestAll).mockClear();
  expect(await requestBluetoothPermissions(true, true)).toBe(true);
  expect(permissions.requestAll).toHaveBeenCalledTimes(bluetoothQuestions);
});

test.each<[string, PermissionRecord, boolean, string | undefined]>([
  ['the camera’s refusal hides the others', { CAMERA: 'denied', READ_MEDIA_IMAGES: 'blocked' }, false, 'the camera'],
  ['blocked images', { READ_MEDIA_IMAGES: 'blocked' }, false, "'Storage'"],
  ['some of the photos', { READ_MEDIA_IMAGES: 'limited' }, true, undefined],
])('photo picker: %s', async (_, given, isGranted, message) => {
  answers = given;
  const callback = vi.fn();
  await requestAllPermissionsOnPhotoPicker(callback);
  expect(callback).toHaveBeenCalledExactlyOnceWith(isGranted);
  const alert = shown();
  expect(alert?.message ?? '').toContain(message ?? '');
  expect(alert === undefined).toBe(message === undefined);
});

test('the position is of use only while the device’s location service is on', async () => {
  const service = vi.spyOn(position, 'isServiceOn').mockResolvedValue(false);
  expect(await isGrantedLocationPermission()).toBe(false);
  service.mockResolvedValue(true);
  expect(await isGrantedLocationPermission()).toBe(true);
  answers = { ACCESS_FINE_LOCATION: 'limited', READ_CONTACTS: 'denied' };
  expect([await isGrantedLocationPermission(), await isGrantedReadContactPermission()]).toEqual([false, false]);
});
