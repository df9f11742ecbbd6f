import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { secrets } from '@/core/platform/secrets';
import { tokenHandOver } from '@/core/platform/tokenHandOver';
import { latest } from '@/core/utils/generation';
import { Platform } from '@/core/utils/platformInfo';
import { getLocalStorageItem, setLocalStorageItem, storage } from './keyValue';
import {
  ACCEPT_LOCATION,
  clearStorageWhenLogout,
  getLoginState,
  getRefreshToken,
  getSalt,
  getToken,
  getTokenAnonymous,
  getTokenExpiredAt,
  getUid,
  getUserName,
  isLoggedApp,
  isMe,
  LOGIN_STATE,
  saveAuthValidateResponse,
  setUid,
  setUserName,
} from './signInKeys';

beforeEach(() => [storage, secrets].forEach(store => store.keys().forEach(store.delete)));
afterEach(() => {
  vi.restoreAllMocks();
  Platform.isNative = false;
});

const answer = { token: 'access', refresh_token: 'refresh', uid: 7, salt: 'salt', expired_at: '2030-01-01' };

test('a guest counts as signed out until signing in', () => {
  const handOver = vi.spyOn(tokenHandOver, 'sendData');
  saveAuthValidateResponse({ token: 'guest' }, true);
  expect([getToken(), getTokenAnonymous(), isLoggedApp(), getLoginState()]).toEqual([
    '',
    'guest',
    false,
    LOGIN_STATE.NOT_LOGIN,
  ]);
  expect(handOver).not.toHaveBeenCalled();

  saveAuthValidateResponse(answer);
  expect([getToken(), getTokenAnonymous(), isLoggedApp(), getLoginState()]).toEqual([
    'access',
    '',
    true,
    LOGIN_STATE.NORMAL,
  ]);
  expect(handOver.mock.calls).toEqual([['access']]);
});

test('fields missing from a response keep their stored value, except the expiry', () => {
  saveAuthValidateResponse(answer);
  saveAuthValidateResponse({ token: 'next', refresh_token: '', uid: null });
  expect([getToken(), getRefreshToken(), getUid(), getSalt()]).toEqual(['next', 'refresh', '7', 'salt']);
  expect(getTokenExpiredAt()).toBeUndefined();
});

test('a failing hand-over to other apps never stops a sign-in', () => {
  vi.spyOn(tokenHandOver, 'sendData').mockImplementation(() => {
    throw new Error('no such module');
  });
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  saveAuthValidateResponse(answer);
  expect(isLoggedApp()).toBe(true);
  expect(JSON.stringify(warn.mock.calls)).not.toContain('access');
});

test('tokens and the salt are never stored with the settings', () => {
  saveAuthValidateResponse(answer);
  const settings = storage.keys().map(key => storage.get(key));
  expect(settings.join()).not.toMatch(/access|refresh|salt/);
});

test.each([
  ['a guest without an id', undefined, undefined, false],
  ['an id from a route, as text', 7, '7', true],
  ['an id from the server, as number', '7', 7, true],
  ['other letter case', 'abc', 'ABC', false],
  ['a blank at the end', 'abc', 'abc ', false],
  ['nobody', 7, null, false],
])('isMe: %s', (_, stored, asked, expected) => {
  if (stored !== undefined) setUid(stored);
  expect(isMe(asked)).toBe(expected);
});

test('a profile without a name stores the empty text', () => {
  setUserName(null);
  expect(getUserName()).toBe('');
});

test.each([
  ['on a phone', true],
  ['in a browser', false],
])('signing out %s leaves nothing personal behind', (_, isNative) => {
  Platform.isNative = isNative;
  saveAuthValidateResponse(answer);
  const kept = ['DARO_LANGUAGE', 'FONT_SIZE', 'NEED_CLEAR_DATA', 'DARO_DETAIL_HEIGHT_chat', 'URI_CACHE_a'];
  const personal = ['REFERRAL_CODE', 'LAST_FETCHED_GROUP_7', 'HOME_BADGE_7', '2026-05-01', 'SKIP_VERSION', 'LOCATION'];
  for (const key of [...kept, ...personal]) setLocalStorageItem(key, true);
  const isWanted = latest();

  clearStorageWhenLogout();
  expect(storage.keys().sort()).toEqual(kept.sort());
  expect(secrets.keys()).toEqual([]);
  expect(isWanted()).toBe(false);
});

test('a refusal to use the location outlives signing out', () => {
  setLocalStorageItem(ACCEPT_LOCATION, false);
  clearStorageWhenLogout();
  expect(getLocalStorageItem(ACCEPT_LOCATION)).toBe(false);
});
