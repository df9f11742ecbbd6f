/*
 * Checks how wrapped values are read, expire, get past a full store and are picked for deletion at
 * sign-out or after a wipe. The tests work on the real default store, so it is emptied before each
 * one. Whatever a test changes outside the store, such as the clock, a spy or the platform flag,
 * is put back after it.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { Platform } from '@/core/utils/platformInfo';
import { clearLastFetchMessages, getLocalStorageItem, needRemoveKey, setLocalStorageItem, storage } from './keyValue';

beforeEach(() => storage.keys().forEach(storage.delete));
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  Platform.isNative = false;
});

// Text that doesn't parse comes back as it is, but JSON without a `value` field counts as not
// stored. A stored null stays null, so callers can tell it from a missing key.
test.each([
  ['a missing key', undefined, undefined],
  ['an empty text', '', undefined],
  ['text that is no JSON', '<svg/>', '<svg/>'],
  ['JSON null', 'null', undefined],
  ['a JSON number', '5', undefined],
  ['a JSON boolean', 'true', undefined],
  ['a JSON text', '"text"', undefined],
  ['a record without value', '{"expiry":null}', undefined],
  ['a value of null', '{"value":null,"expiry":null}', null],
  ['a value', '{"expiry":null,"value":{"a":[0]}}', { a: [0] }],
  ['a value without expiry', '{"value":0}', 0],
])('reading %s', (_, text, value) => {
  if (text !== undefined) storage.set('key', text);
  expect(getLocalStorageItem('key')).toEqual(value);
});

test('a value expires exactly when its time to live is over', () => {
  vi.useFakeTimers({ now: 5000 });
  setLocalStorageItem('short', 'x', 1000);
  setLocalStorageItem('long', new Date(0), 0);
  vi.setSystemTime(6000);
  expect(getLocalStorageItem('short')).toBe('x');
  // The expiry is 5000 + 1000 = 6000. The value is still readable at 6000 itself and gone one
  // millisecond later.
  vi.setSystemTime(6001);
  expect(getLocalStorageItem('short')).toBeNull();
  // Only the first read after the expiry gives null. From then on the key reads like one that was
  // never set, so the order of these two reads matters.
  expect(getLocalStorageItem('short')).toBeUndefined();
  // A time to live of 0 is falsy, so the expiry becomes null and the value stays for good.
  expect(storage.get('long')).toBe('{"value":"1970-01-01T00:00:00.000Z","expiry":null}');
  setLocalStorageItem('long');
  expect(getLocalStorageItem('long')).toBeUndefined();
});

test('cached pictures make room for a value when the device is full', () => {
  storage.set('URI_CACHE_a', '<svg/>');
  const set = storage.set;
  // Fails as long as any picture is cached, so the write can only succeed on the retry that
  // follows the eviction.
  vi.spyOn(storage, 'set').mockImplementation((key, text) => {
    if (storage.keys().some(other => other.startsWith('URI_CACHE_'))) throw new Error('full');
    set(key, text);
  });
  setLocalStorageItem('name', 'Mina');
  expect(getLocalStorageItem('name')).toBe('Mina');
});

describe('what signing out removes', () => {
  const kept = ['FONT_SIZE', 'DARO_DETAIL_HEIGHT'];
  test.each([
    ['DARO_TOKEN', true, true],
    ['SKIP_VERSION', true, false],
    ['4711', true, false],
    ['FONT_SIZE', false, false],
    ['DARO_DETAIL_HEIGHT_chat', false, false],
    ['URI_CACHE_https://media.example/a.svg', false, false],
  ])('%s', (key, onPhone, inBrowser) => {
    expect(needRemoveKey(key, kept)).toBe(inBrowser);
    Platform.isNative = true;
    expect(needRemoveKey(key, kept)).toBe(onPhone);
  });
});

test('after a wipe of the chat data, every message mark is gone and nothing else', () => {
  for (const key of ['DARO_LAST_FETCH_MESSAGE_1_a', 'DARO_LAST_FETCH_MESSAGE_2_b', 'LAST_FETCHED_GROUP_a', 'DARO_UID'])
    setLocalStorageItem(key, 'x');
  clearLastFetchMessages();
  expect(storage.keys()).toEqual(['LAST_FETCHED_GROUP_a', 'DARO_UID']);
});
