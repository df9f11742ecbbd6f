/*
 * Checks how a share is split into text and files, and which extension a file's name gains.
 */
import { expect, test } from 'vitest';
import { nameWithExtension, readShare } from './readShare';

// `toEqual` ignores undefined properties, so rows without `text` match a result whose `text` is
// undefined.
test.each([
  ['a sentence', 'text', 'See content://a/b', { text: 'See content://a/b', files: [] }],
  ['a contact card', 'text', 'content://contacts/7', { files: ['content://contacts/7'] }],
  ['a table among the app’s own files', 'text', 'file:///data/app.vemochat/a.csv', { files: [] }],
])('another app shares %s', (_, shareType, value, share) => {
  expect(readShare([{ shareType, value }], 'app.vemochat')).toEqual(share);
});

// `x-msvideo` and `quicktime` exceed the four characters that the fallback pattern takes from a
// subtype, so these rows depend on `getExtensionOfType`.
test.each([
  ['1000012', 'image/jpeg', '1000012.jpg'],
  ['video:31', 'video/mp4', 'video:31.mp4'],
  ['32', 'video/x-msvideo', '32.avi'],
  ['33', 'video/quicktime', '33.mov'],
  ['34', 'image/webp', '34.webp'],
  ['Plan.PDF', 'application/pdf', 'Plan.PDF'],
  ['7', 'application/octet-stream', '7'],
])('a shared file %s of the type %s is called %s', (name, type, called) => {
  expect(nameWithExtension(name, type)).toBe(called);
});
