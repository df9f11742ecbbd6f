/*
 * Pins down the defaults, fallbacks and update rules of the stored settings. Each test starts with
 * an empty store, as on a new device, and goes through the real accessors, so the key names and
 * the wrapping of values are covered too. The marks matter most: one that moved wrongly would make
 * a later sync skip changes or fetch them again.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { setLocalStorageItem, storage } from './keyValue';
import {
  FONT_SCALE,
  FONT_SIZE,
  getAcceptLocation,
  getBadge,
  getColorListSelected,
  getCurrentLanguage,
  getFontScale,
  getIsFirstRunApp,
  getLanguageForGeoApi,
  getLastFetchGroup,
  getLastFetchGroupMessage,
  getLastFetchMessage,
  getNotiLatestDate,
  getNotShowAgainDate,
  getPositionAbsoluteButton,
  getSavedMapLastLocation,
  isFirstLaunch,
  isKoreaLanguage,
  needCreateChannels,
  POSITION_ABSOLUTE_BUTTON,
  saveFontScale,
  saveLanguage,
  saveNotShowAgainDate,
  savedMapLastLocation,
  setBadge,
  setColorListSelected,
  setLastFetchGroup,
  setLastFetchGroupMessage,
  setLastFetchMessage,
  setNeedCreateChannels,
  setNotiLatestDate,
  setPositionAbsoluteButton,
} from './settings';
import { setUid } from './signInKeys';

beforeEach(() => storage.keys().forEach(storage.delete));

test('a fresh installation', () => {
  const flags = [isFirstLaunch(), getIsFirstRunApp(), getAcceptLocation(), needCreateChannels()];
  expect(flags).toEqual([true, true, true, true]);
  expect([getFontScale(), getCurrentLanguage(), getColorListSelected()]).toEqual([1, 'en', []]);
  setNeedCreateChannels(false);
  // The setter still writes its flag, but the getter doesn't read it.
  expect(needCreateChannels()).toBe(true);
});

test('the text size survives the sign-out that deletes its plain copy', () => {
  // A size of 0 is falsy and falls through to the default of 1, so it can't make the text vanish.
  setLocalStorageItem(FONT_SIZE, 0);
  expect(getFontScale()).toBe(1);
  saveFontScale(3);
  expect([storage.get(FONT_SCALE), getFontScale()]).toEqual(['3', 3]);
  // With 3 in the wrapped item and 4 in the plain copy, the plain copy wins. Once it is deleted,
  // the wrapped 3 is used again.
  storage.set(FONT_SCALE, '4');
  expect(getFontScale()).toBe(4);
  storage.delete(FONT_SCALE);
  expect(getFontScale()).toBe(3);
});

// Addresses are requested in English for Vietnamese and English, and in Korean for everything
// else, even a code like "jp" that the app doesn't offer. The "_dev" variant is stored as it is
// but counts as Korean.
test.each([
  ['', 'en', false, 'en'],
  ['ko_dev', 'ko_dev', true, 'ko'],
  ['vi', 'vi', false, 'en'],
  ['jp', 'jp', false, 'ko'],
])('language %j', (stored, current, isKorean, forAddresses) => {
  saveLanguage(stored);
  expect([getCurrentLanguage(), isKoreaLanguage(), getLanguageForGeoApi()]).toEqual([current, isKorean, forAddresses]);
});

describe('marks of what has been fetched', () => {
  // One millisecond apart, so a comparison that rounds to seconds would fail.
  const [early, late] = ['2026-03-01T10:00:00.000Z', '2026-03-01T10:00:00.001Z'];

  test.each([
    ['groups', getLastFetchGroup, setLastFetchGroup],
    [
      'messages',
      () => getLastFetchMessage('g'),
      (time?: string, reset?: boolean) => setLastFetchMessage('g', time, reset),
    ],
  ])('of %s only move forward, until they are reset', (_, get, set) => {
    set(late);
    set(early);
    // Without the reset flag, a missing time leaves the mark alone. Only the flag deletes it, and
    // after that even an older time is accepted, as there is nothing to compare it with.
    set(undefined);
    expect(get()).toBe(late);
    set(undefined, true);
    expect(get()).toBeUndefined();
    set(early);
    expect(get()).toBe(early);
  });

  test('of messages are one a group, under both names', () => {
    setLastFetchGroupMessage('g', late);
    expect([getLastFetchMessage('g'), getLastFetchGroupMessage('g')]).toEqual([late, late]);
    // Without a group, the key is built with the word "undefined", under which nothing is stored
    // here.
    expect([getLastFetchMessage('h'), getLastFetchMessage()]).toEqual([undefined, undefined]);
  });

  test("of notifications accept the same time again, in the server's latest spelling", () => {
    setNotiLatestDate(late);
    // Both spellings are the same instant. This mark accepts equal times, so the later spelling
    // replaces the first, whereas group and message marks would keep the old one.
    setNotiLatestDate('2026-03-01T10:00:00.001+00:00');
    setNotiLatestDate(early);
    setNotiLatestDate('');
    expect(getNotiLatestDate()).toBe('2026-03-01T10:00:00.001+00:00');
  });

  test('start empty for somebody who signs in after being a guest', () => {
    setBadge(3);
    setLastFetchGroup(late);
    savedMapLastLocation({ latitude: 1 });
    // These keys end in the user id, or in "guest" without one. From here on the badge is looked
    // up under "HOME_BADGE_7", and the guest's values stay behind under their own keys.
    setUid(7);
    expect([getBadge(), getLastFetchGroup(), getSavedMapLastLocation()]).toEqual([undefined, undefined, undefined]);
    savedMapLastLocation({ latitude: 2 });
    expect(getSavedMapLastLocation()).toEqual({ latitude: 2 });
  });
});

test('the ten latest colours, newest first, each once', () => {
  // Eleven colours go in, so the oldest, "#000000", drops out and "#000001" becomes the last of
  // the ten.
  for (const digit of '0123456789a') setColorListSelected(`#00000${digit}`);
  expect(getColorListSelected()).toHaveLength(10);
  expect(getColorListSelected()[9]).toBe('#000001');
  setColorListSelected('#ffffff');
  setColorListSelected('#000005');
  // The short form equals "#ffffff", so it replaces that entry and moves to the front in its new
  // spelling.
  setColorListSelected('#FFF');
  expect(getColorListSelected().slice(0, 3)).toEqual(['#FFF', '#000005', '#00000a']);
});

test('each floating button keeps its own position, even if the stored value is corrupt', () => {
  // Text that doesn't parse counts as no positions at all. The next write then starts from an
  // empty record, and each later one merges its button into what is there.
  setLocalStorageItem(POSITION_ABSOLUTE_BUTTON, 'no JSON');
  expect(getPositionAbsoluteButton('BUTTON_TYPE_TASK')).toBeUndefined();
  setPositionAbsoluteButton('BUTTON_TYPE_EVENT', 1, 2);
  setPositionAbsoluteButton('BUTTON_TYPE_TASK', 3, 4);
  expect(getPositionAbsoluteButton('BUTTON_TYPE_EVENT')).toEqual({ x: 1, y: 2 });
  expect(getPositionAbsoluteButton('BUTTON_TYPE_MAP_POST')).toBeUndefined();
});

test('"not again today" remembers the day', () => {
  vi.useFakeTimers({ now: new Date(2024, 4, 6, 23, 59) });
  saveNotShowAgainDate();
  vi.useRealTimers();
  // Local midnight of that day, written in UTC. Nine hours ahead of UTC, for example, the text
  // reads 2024-05-05T15:00:00.000Z, so its date part alone is not the local day.
  expect(getNotShowAgainDate()).toBe(new Date(2024, 4, 6).toISOString());
});
