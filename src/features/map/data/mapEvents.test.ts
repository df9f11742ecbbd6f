import { afterEach, expect, test, vi } from 'vitest';
import { mapApi } from '@/core/network/services/registry';
import { saveLanguage } from '@/core/storage/settings';
import { fetchMapEventList } from './mapEvents';
import { mapStore } from './mapStore';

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
  const [first, second] = [fetchMapEventList(), fetchMapEventList()];
  saveLanguage('ko');
  const korean = fetchMapEventList();
  answers[1]?.('ko');
  answers[0]?.('en');

  expect(await Promise.all([first, second, korean])).toEqual([eventsIn('en'), eventsIn('en'), eventsIn('ko')]);
  expect(ask.mock.calls).toEqual([[{ target_language: ['en'] }], [{ target_language: ['ko'] }]]);
  expect(mapStore.getState().mapEventList).toEqual(eventsIn('ko'));

  ask.mockRejectedValue(new Error('offline'));
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  expect(await fetchMapEventList()).toEqual([]);
  expect(mapStore.getState().mapEventList).toEqual(eventsIn('ko'));
});
