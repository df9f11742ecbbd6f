/*
 * Checks which addresses count as another app's file.
 */
import { expect, test } from 'vitest';
import { isOthersFile } from './shareAddress';

test.each([
  ['a picture of the gallery', 'content://media/external/images/media/7', true],
  ["this app's own database", 'file:///data/data/app.vemochat/databases/VemoChat', false],
  ["this app's own file through its provider", 'content://app.vemochat.SharingFileProvider/files/a.pdf', false],
  ['the same, written for a certain user of the device', 'content://0@App.VemoChat.SharingFileProvider/a.pdf', false],
  ['the same, with a letter escaped', 'content://%61pp.vemochat.SharingFileProvider/a.pdf', false],
  ['a web address', 'https://example.com/a.png', false],
])('taken from another app: %s', (_, address, isTaken) => {
  expect(isOthersFile(address, 'app.vemochat')).toBe(isTaken);
});
