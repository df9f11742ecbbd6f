import { expect, test } from 'vitest';
import { extractLinks, fetchLinksData, setLinkCached } from './linkPreview';

test('the links of a text, as a tap would open them', () => {
  expect(extractLinks('See https://a.kr/x?y=1, then example.com. Write to me@example.com // soon')).toEqual([
    'https://a.kr/x?y=1',
    'http://example.com',
  ]);
  expect(extractLinks('no links')).toEqual([]);
});

test('only the first link has a preview, and an unknown one just its address', async () => {
  setLinkCached('https://a.kr', { url: 'https://a.kr', title: 'A' });
  expect(await fetchLinksData('https://a.kr https://b.kr')).toEqual({ url: 'https://a.kr', title: 'A' });
  expect(await fetchLinksData('https://b.kr https://a.kr')).toEqual({ url: 'https://b.kr' });
  expect(await fetchLinksData('none')).toEqual({ url: undefined });
});
