/*
 * Checks which links are opened for a payment page, and in what order, without leaving the test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { links } from '@/core/platform/links';
import { openAppIOSWithIntent } from './openPaymentApp';

const opened: string[] = [];
beforeEach(() => {
  opened.length = 0;
  vi.spyOn(links, 'open').mockImplementation(async url => {
    opened.push(url);
    // Only https links succeed, as if no payment app were installed, so the kakaotalk link is
    // tried first and its store page second.
    return url.startsWith('https:');
  });
});

test.each([
  ['whose app is missing leads to the store', 'kakaotalk://pay?x=1', ['https://apps.apple.com/app/id362057947']],
  ['of an unknown app ends quietly', 'nobody://pay', ['nobody://pay']],
])('a payment link %s', async (_, url, then) => {
  await openAppIOSWithIntent(url);
  expect(opened).toEqual([url, ...then]);
});

test.each(['javascript:alert(1)', ' JavaScript:alert(1)', 'file:///data/app', 'data:text/html,x', 'content://sms'])(
  'a payment page can’t open %s',
  async url => {
    await openAppIOSWithIntent(url);
    expect(opened).toEqual([]);
  },
);
