import { createHash } from 'node:crypto';
import { expect, test } from 'vitest';
import { md5, sha256 } from './digests';

// Around 56 and 64 bytes the length no longer fits into the block of the text's end.
const lengths = [0, 1, 55, 56, 63, 64, 65, 119, 120, 1000];
const texts = [
  ...lengths.map(length => 'a'.repeat(length)),
  'Sunday-Soup7!',
  'Đà Nẵng đẹp quá',
  '카페 온다 ☕',
  '\u{1F4AB}',
];

test.each([
  ['sha256', sha256],
  ['md5', md5],
] as const)('%s gives the digest that every other device and the server give', (name, digest) => {
  const expected = texts.map(text => createHash(name).update(text).digest('hex'));
  expect(texts.map(digest)).toEqual(expected);
});
