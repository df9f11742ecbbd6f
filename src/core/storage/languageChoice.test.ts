/*
 * Plays through the races between a language chosen on this device, the request that sends it and
 * a profile that arrives with another one. Each test compares the shown and the stored language,
 * which must agree, and often also what the server was told. A mark taken before a profile request
 * tells whether a choice was made since. The order in which marks are taken and promises are
 * resolved is therefore the point of most tests.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import i18n from '@/core/i18n/i18n';
import { chooseLanguage, followProfileLanguage, getLanguageMark } from './languageChoice';
import { getCurrentLanguage, saveLanguage } from './settings';

const tellServer = vi.fn<(language: string) => Promise<void>>();
const shown = () => [i18n.language, getCurrentLanguage()];

beforeEach(async () => {
  tellServer.mockReset().mockResolvedValue();
  // A choice that reaches the server also clears the note of an unsent one, which an earlier test
  // may have left. The call it makes is then wiped from the mock, while the resolving behaviour
  // stays.
  await chooseLanguage('en', tellServer);
  tellServer.mockClear();
});

test('choosing sends the language to the server, and the app keeps its variant', async () => {
  await chooseLanguage('ko_dev', tellServer);
  expect(tellServer.mock.calls).toEqual([['ko']]);
  expect(shown()).toEqual(['ko_dev', 'ko_dev']);
});

test('a language chosen offline stays, and is sent to the server later', async () => {
  tellServer.mockRejectedValueOnce(new Error('offline'));
  await chooseLanguage('vi', tellServer);
  expect(shown()).toEqual(['vi', 'vi']);

  // The failed call left the choice marked as unsent, so the profile's "en" is ignored and "vi" is
  // sent instead. That success clears the note, and the next profile is followed again.
  await followProfileLanguage('en', getLanguageMark(), tellServer);
  expect(tellServer).toHaveBeenLastCalledWith('vi');
  expect(shown()).toEqual(['vi', 'vi']);

  await followProfileLanguage('ko', getLanguageMark(), tellServer);
  expect(shown()).toEqual(['ko', 'ko']);
});

test('number formats have switched by the time screens are notified of a language', async () => {
  const heard: string[][] = [];
  // Records both values at the moment of the notification. If the language were stored after it is
  // shown, the first entry would be "vi" beside the old "en".
  const stop = i18n.subscribe(() => heard.push(shown()));
  await chooseLanguage('vi', tellServer);
  await followProfileLanguage('ko', getLanguageMark(), tellServer);
  stop();
  expect(heard).toEqual([
    ['vi', 'vi'],
    ['ko', 'ko'],
  ]);
});

test('a profile requested before the choice does not undo it', async () => {
  const mark = getLanguageMark();
  await chooseLanguage('vi', tellServer);
  await followProfileLanguage('en', mark, tellServer);
  expect(shown()).toEqual(['vi', 'vi']);
});

test('a profile requested while the choice is being sent does not undo it', async () => {
  const choice = chooseLanguage('vi', tellServer);
  // This mark already includes the first increment of the choice. Only the second one, made after
  // the server has answered, renders it outdated.
  const mark = getLanguageMark();
  await choice;
  await followProfileLanguage('en', mark, tellServer);
  expect(shown()).toEqual(['vi', 'vi']);
});

test('an older language that reaches the server after the choice does not come back with the profile', async () => {
  let end = () => {};
  tellServer.mockReturnValueOnce(new Promise(resolve => (end = resolve)));
  // An empty profile language makes the app send its own, here "en", and this call stays open
  // while "ko" is chosen.
  const telling = followProfileLanguage('', getLanguageMark(), tellServer);
  await chooseLanguage('ko', tellServer);
  end();
  await telling;
  // The late "en" may have overwritten "ko" on the server, so the choice was marked as unsent
  // again. The profile's "en" is therefore answered with "ko" and not applied.
  await followProfileLanguage('en', getLanguageMark(), tellServer);
  expect(shown()).toEqual(['ko', 'ko']);
  expect(tellServer).toHaveBeenLastCalledWith('ko');
});

test('of two choices the later one stays, whichever call ends first', async () => {
  let end = () => {};
  tellServer.mockReturnValueOnce(new Promise(resolve => (end = resolve)));
  const first = chooseLanguage('vi', tellServer);
  await chooseLanguage('ko', tellServer);
  end();
  // The first choice finds a newer one once its call ends, and returns before it stores or shows
  // "vi".
  await first;
  expect(shown()).toEqual(['ko', 'ko']);
});

test.each([
  ['another device has changed it', 'en', 'ko', ['ko', 'ko'], []],
  ['the same language, as a developer sees it', 'en_dev', 'en', ['en_dev', 'en_dev'], []],
  ['a variant that another system wrote', 'en', 'en-US', ['en', 'en'], []],
  ['no language of ours', 'en', 'x\r\ny', ['en', 'en'], []],
  ['none yet', 'en', '', ['en', 'en'], [['en']]],
])('the profile comes with its language: %s', async (_, before, target, after, told) => {
  // Sets the language without `chooseLanguage`, so that no call is recorded and nothing is marked
  // as unsent.
  saveLanguage(before);
  await i18n.changeLanguage(before);
  await followProfileLanguage(target, getLanguageMark(), tellServer);
  expect(shown()).toEqual(after);
  expect(tellServer.mock.calls).toEqual(told);
});
