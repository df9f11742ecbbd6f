/*
 * Holds back the answers to the events request and releases them one by one, to check who shares
 * an answer and which events the store keeps. The last part then lets the request fail while
 * events are stored.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { mapApi } from '@/core/network/services/registry';
import { saveLanguage } from '@/core/storage/settings';
import { fetchMapEventList, getMapEventList } from './mapEvents';
import { getMapStore } from './mapStore';

afterEach(() => vi.restoreAllMocks());

const eventsIn = (language: string) => [{ id: language }] as never;

test('who asks together gets one answer; the events of a language chosen meanwhile stay', async () => {
  const answers: ((language: string) => void)[] = [];
  const ask = vi
    .spyOn(mapApi, 'fetchMapEventList')
    .mockImplementation(
      () => new Promise(resolve => answers.push(language => resolve({ map_events: eventsIn(language) }))),
    );
  saveLanguage('en');
  // `getMapEventList` joins the running request only because the store has no events yet;
  // otherwise it would return those without asking.
  const [first, second] = [fetchMapEventList(), getMapEventList()];
  saveLanguage('ko');
  const korean = fetchMapEventList({ force: true });
  answers[0]?.('en');
  expect(await Promise.all([first, second])).toEqual([eventsIn('en'), eventsIn('en')]);
  // The earlier answer must not end the sharing of the later one.
  const joined = fetchMapEventList();
  answers[1]?.('ko');

  expect(await Promise.all([korean, joined])).toEqual([eventsIn('ko'), eventsIn('ko')]);
  // Four callers led to two requests, each with the language that was set when it started.
  expect(ask.mock.calls).toEqual([[{ target_language: ['en'] }], [{ target_language: ['ko'] }]]);
  expect(getMapStore().mapEventList).toEqual(eventsIn('ko'));

  // A failure gives its caller an empty list but leaves the store alone, so `getMapEventList`
  // still finds the Korean events.
  ask.mockRejectedValue(new Error('offline'));
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  expect(await fetchMapEventList()).toEqual([]);
  expect(await getMapEventList()).toEqual(eventsIn('ko'));
});
