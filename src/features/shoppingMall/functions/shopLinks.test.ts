/*
 * Pins down two different checks: isValidLink finds a link anywhere in a text, while toWebAddress
 * accepts only a text that is an address as a whole. "Look: onda.kr" therefore passes the first
 * and gives undefined in the second.
 */
import { expect, test } from 'vitest';
import { isValidLink, toWebAddress } from './shopLinks';

test.each([
  ['onda.kr', true],
  ['https://onda.kr/menu?day=sunday&for=2', true],
  ['Look: onda.kr – open till nine', true],
  ['', false],
  ['onda', false],
  ['a.b', false],
  ['ONDA.KR', false],
])('%j holds a link: %s', (text, holds) => {
  // Called twice because a shared regex with a g flag would remember its position and could fail
  // the second time.
  expect([isValidLink(text), isValidLink(text)]).toEqual([holds, holds]);
});

test.each([
  ['onda.kr', 'https://onda.kr'],
  [' shop.onda.kr:8080/menu ', 'https://shop.onda.kr:8080/menu'],
  ['http://onda.kr', 'http://onda.kr'],
  ['HTTPS://onda.kr', 'HTTPS://onda.kr'],
  ['onda.kr/@minji', 'https://onda.kr/@minji'],
  ['mina.photography', 'https://mina.photography'],
  ['12.50', undefined],
  ['javascript:alert(1)//onda.kr', undefined],
  ['javascript://onda.kr/%0Aalert(1)', undefined],
  ['file:///sdcard/onda.kr', undefined],
  ['vemochat://onda.kr', undefined],
  ['mailto:minji@onda.kr', undefined],
  // It leads to evil.kr.
  ['https://onda.kr@evil.kr', undefined],
  ['https:onda.kr', undefined],
  ['Look: onda.kr', undefined],
  ['onda', undefined],
])('%j leads visitors to %s', (typed, address) => {
  expect(toWebAddress(typed)).toBe(address);
});
