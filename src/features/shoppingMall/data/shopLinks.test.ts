import { afterEach, expect, test, vi } from 'vitest';
import { socialApi } from '@/core/network/services/registry';
import { nextGeneration } from '@/core/utils/generation';
import { getShopLink } from './shopLinks';

afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
  nextGeneration();
});

const wanted = () => true;

test('a list’s rows ask for a few links at a time, and rows that have gone for none', async () => {
  const answers: (() => void)[] = [];
  const asked: unknown[] = [];
  vi.spyOn(socialApi, 'createTovikDynamicLink').mockImplementation(({ data }) => {
    asked.push(data.id);
    return new Promise(resolve => answers.push(() => resolve({ dynamic_link: `https://shop.example/${data.id}` })));
  });
  const gone = new Set(['4']);
  const links = ['1', '2', '3', '4', '5'].map(id => getShopLink(id, () => !gone.has(id)));
  await vi.waitFor(() => expect(asked).toEqual(['1', '2', '3']));
  answers[0]!();
  await vi.waitFor(() => expect(asked).toEqual(['1', '2', '3', '5']));
  answers.forEach(answer => answer());
  expect(await Promise.all(links)).toEqual([1, 2, 3, '', 5].map(id => id && `https://shop.example/${id}`));
});

test('a link is kept for a moment, but not for the next person', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const ask = vi.spyOn(socialApi, 'createTovikDynamicLink').mockResolvedValue({ dynamic_link: 'https://shop.example' });
  const requestsAfterOpening = async () => {
    expect(await getShopLink('1', wanted)).toBe('https://shop.example');
    return ask.mock.calls.length;
  };
  expect([await requestsAfterOpening(), await requestsAfterOpening()]).toEqual([1, 1]);
  vi.setSystemTime(Date.now() + 61_000);
  expect(await requestsAfterOpening()).toBe(2);
  nextGeneration();
  expect(await requestsAfterOpening()).toBe(3);
});
