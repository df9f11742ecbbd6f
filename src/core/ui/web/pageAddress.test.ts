/*
 * Checks where the language and the time go in an address, and how a document's address is put
 * into the viewer's.
 */
import { expect, test } from 'vitest';
import { DOC_FILE_HOST } from '@/core/utils/files/mediaHosts';
import { pageAddress } from './pageAddress';

// The query belongs before the `#`, and a `?` after it doesn't count. An escaped document address
// has its own `%26` turned into `%2526`, so that decoding it once restores the original.
test.each([
  ['a plain page', 'https://a.example/terms', 'https://a.example/terms?lang=en&t=5'],
  [
    'a page with a query',
    'https://a.example/page?id=7&sign=x%2By',
    'https://a.example/page?id=7&sign=x%2By&lang=en&t=5',
  ],
  ['a place within a page', 'https://a.example/help#money', 'https://a.example/help?lang=en&t=5#money'],
  ['both', 'https://a.example/help?id=7#a?b', 'https://a.example/help?id=7&lang=en&t=5#a?b'],
  ['a document', 'https://a.example/menu.PDF', `${DOC_FILE_HOST}https://a.example/menu.PDF?lang=en&t=5`],
  [
    'a document whose address would be cut',
    'https://a.example/get?by=1&name=R%26D.pdf',
    `${DOC_FILE_HOST}https%3A%2F%2Fa.example%2Fget%3Fby%3D1%26name%3DR%2526D.pdf&lang=en&t=5`,
  ],
  ['a kind that the viewer is not asked for', 'https://a.example/talk.pptx', 'https://a.example/talk.pptx?lang=en&t=5'],
])('%s', (_, url, address) => {
  expect(pageAddress(url, 5)).toBe(address);
});
