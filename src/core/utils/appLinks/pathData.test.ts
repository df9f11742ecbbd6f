/*
 * Checks how a link splits into a type, the rest of its path and its query fields, and that
 * unknown types give empty results.
 */
import { expect, test } from 'vitest';
import { extractPathData } from './pathData';

test.each([
  ['a chat', 'https://links.example/chat/7', 'chat', { data: '7' }],
  ['an id of several parts', 'vemochat://app/chat/12/34', 'chat', { data: '12/34' }],
  ['doubled slashes', 'https://links.example//chat//12', 'chat', { data: '12' }],
  [
    'fields, of which a later one wins',
    'https://links.example/channel/f1?type=A&type=BUSINESS%5FCARD&business_card_id=c1&data=x',
    'channel',
    { data: 'f1', type: 'BUSINESS_CARD', business_card_id: 'c1' },
  ],
  [
    'a query as it is written',
    'https://links.example/chat/7?a=1=%&b=x+y?z&c',
    'chat',
    { data: '7', a: '1', b: 'x+y?z' },
  ],
  ['another way of writing the type', 'https://links.example/Chat/7', '', { data: '' }],
  ['a type that is not first', 'https://links.example/go/chat/7', '', { data: '' }],
  ['a name that every object has', 'https://links.example/constructor/7', '', { data: '' }],
])('reads %s', (_, link, type, data) => {
  // `toEqual` skips undefined fields and prototypes, so the valueless `c` needs no mention. In
  // `a=1=%` the part after the second equals sign is dropped before decoding, so the bare percent
  // sign does no harm.
  expect(extractPathData(link)).toEqual({ type, data });
});

test('a field can’t change what records are', () => {
  const { data } = extractPathData('https://links.example/chat/7?__proto__=1');
  // On an object without a prototype, `__proto__` is stored as a plain field and `constructor`
  // isn't inherited.
  expect([Object.getPrototypeOf(data), data.constructor]).toEqual([null, undefined]);
});
