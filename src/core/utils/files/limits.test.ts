/*
 * Checks how sizes are written and which picked files are refused, with which message. The
 * refusals are observed through the shared toastRef, which each case fills with a mock and which
 * is emptied after every test.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { toastRef } from '../feedback';
import { formatBytes, checkValidFile } from './limits';

const MB = 1024 * 1024;

// Steps are of 1000, not 1024: 1023 / 1000 = 1.023, rounded to 1.02 KB. Unknown sizes give an
// empty text, negative ones count as 0.
test.each([
  [0, '0 Bytes'],
  [999, '999 Bytes'],
  [1023, '1.02 KB'],
  [1500, '1.5 KB'],
  [1_000_000, '1 MB'],
  [1_000_000_000, '1 GB'],
  [undefined, ''],
  [-5, '0 Bytes'],
])('%s bytes are %s', (bytes, text) => expect(formatBytes(bytes)).toBe(text));

afterEach(() => {
  toastRef.current = null;
});

// A size equal to the limit is already refused. The format is judged before the size, so the 900MB
// GIF gets the format message.
test.each([
  ['a lone GIF at its limit', { path: 'a.gif', isAgreeGifFile: true, fileSize: 2 * MB }, 'GIF images over 2MB'],
  ['a lone GIF below it', { path: 'a.gif', isAgreeGifFile: true, fileSize: 2 * MB - 1 }, ''],
  ['a GIF where none is wanted, however large', { path: 'a.gif', fileSize: 900 * MB }, 'not a supported file format'],
  ['a GIF among pictures', { path: 'a.gif', isAgreeGifFile: true, bothGiftAndImage: true, fileSize: 50 * MB }, ''],
  ['a photo at its limit', { path: 'a.jpg', fileSize: 100 * MB }, 'less than 100MB'],
  ['too much together', { path: 'a.jpg', fileSize: 1, totalFileSize: 100 * MB }, 'total size'],
])('picked: %s', (_, file, message) => {
  const show = vi.fn();
  toastRef.current = { show, hide() {} };
  expect(checkValidFile(file)).toBe(message === '');
  expect(show.mock.calls.map(([toast]) => toast.title).join()).toContain(message);

  // Forgets the first call's toast, so that the last expectation sees only the silent check.
  show.mockClear();
  checkValidFile({ ...file, isShowMessage: false });
  expect(show).not.toHaveBeenCalled();
});
