/*
 * Tests the device identifier, the platform flags, the random identifiers and the text hash. The
 * first test depends on `Platform` not having been filled yet, as it expects the device's part to
 * be empty before `updatePlatform`.
 */
import { expect, test } from 'vitest';
import { getAppVersionCode, getClientType, getDeviceId, hashCode, uuid } from './identity';
import { isAboveIOS14, isAndroid, isIOS, Platform, updatePlatform } from './platformInfo';

test('the device identifier is complete once the start-up has filled it, and stays the same', async () => {
  // Taken before the start-up, this reference shows later that `updatePlatform` fills the same
  // object instead of replacing it.
  const holder = Platform;
  expect(getDeviceId()).toBe(`${getClientType()}_`);
  await updatePlatform();
  const id = getDeviceId();
  expect(id).toMatch(/^vemo_chat_web_[0-9a-f]{16}$/);
  expect(holder.deviceId).not.toBe('');
  await updatePlatform();
  expect(getDeviceId()).toBe(id);
  expect(getAppVersionCode()).toMatch(/^\d+$/);
});

test('this build follows the Android design wherever it runs', () => {
  expect([isAndroid(), isIOS(), isAboveIOS14(), Platform.isNative]).toEqual([true, false, false, false]);
  expect(Platform.selectUsingRealOS({ web: 1, default: 2 })).toBe(1);
  expect(Platform.selectUsingRealOS({ android: 1, default: 2 })).toBe(2);
});

test('identifiers are random ones of version 4', () => {
  const ids = Array.from({ length: 1000 }, uuid);
  expect(new Set(ids).size).toBe(1000);
  for (const id of ids) expect(id).toMatch(/^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/);
});

// Each step multiplies by 31 and adds a code: "ab" is 97 * 31 + 98 = 3105. The emoji counts as one
// character, by its first surrogate alone.
test.each([
  ['', 0],
  [undefined, 0],
  ['a', 97],
  ['ab', 3105],
  ['😀a', 0xd83d * 31 + 97],
  ['a long text that leaves the range', 666601813],
])('hash of %j', (text, hash) => {
  expect(hashCode(text)).toBe(hash);
});
