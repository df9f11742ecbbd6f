/*
 * Checks how long a link stays pending, who hears of it and what forgetting does, with invented
 * launch addresses.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { linkOpenings } from './openings';

afterEach(() => vi.useRealTimers());

test('the link that opened the app is there after signing in, but not hours later', async () => {
  vi.useFakeTimers();
  const links = linkOpenings(async () => 'https://links.example/chat/7');
  expect(await links.latest()).toEqual({ url: 'https://links.example/chat/7' });
  vi.advanceTimersByTime(5 * 60_000);
  expect(await links.latest()).toEqual({ url: 'https://links.example/chat/7' });
  // This makes 65 minutes since the start, past the limit of ten. Reading the link at five minutes
  // didn't renew it.
  vi.advanceTimersByTime(60 * 60_000);
  expect(await links.latest()).toBeUndefined();
});

test('a link opened while the app runs reaches who listens', async () => {
  const links = linkOpenings(async () => undefined);
  expect(await links.latest()).toBeUndefined();
  const heard = vi.fn();
  const stop = links.onOpen(heard);
  links.open('https://links.example/profile/3');
  stop();
  // Nobody listens any more, so `heard` keeps its single call, yet this link still replaces the
  // pending one.
  links.open('https://links.example/profile/4');
  expect(heard.mock.calls).toEqual([[{ parameters: { url: 'https://links.example/profile/3' } }]]);
  expect(await links.latest()).toEqual({ url: 'https://links.example/profile/4' });
});

test('a forgotten link is not opened again, not even the one that started the app', async () => {
  const links = linkOpenings(async () => 'https://links.example/chat/7');
  // Called before the first `latest`, this leaves an expired entry in place, so the launch address
  // isn't even asked for.
  links.forget();
  expect(await links.latest()).toBeUndefined();
  links.open('https://links.example/profile/3');
  expect(await links.latest()).toEqual({ url: 'https://links.example/profile/3' });
});
