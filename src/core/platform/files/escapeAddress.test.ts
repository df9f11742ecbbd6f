/*
 * Checks that escaping a file's address can be undone and repeated without change, and that URIs
 * of other schemes and the host of a web URL stay as they are.
 */
import { expect, test } from 'vitest';
import { addressOfPath, escapeAddress, escapeWebAddress } from './escapeAddress';

test.each(['[공지] 회의록 (1).pdf', "it's ~done!.jpg", 'a#b?c|d.txt', '100%.png', '😀.gif'])(
  'a file called %s is found by its address, however often that is escaped',
  name => {
    const address = escapeAddress(`/storage/Download/${name}`);
    expect(address).toMatch(/^file:\/\/\/storage\/Download\/[\w.()%-]+$/);
    expect(decodeURIComponent(address)).toBe(`file:///storage/Download/${name}`);
    expect(escapeAddress(`file:///storage/Download/${name}`)).toBe(address);
    // A "%" before two hex digits is kept, so a second pass finds nothing to escape.
    expect(escapeAddress(address)).toBe(address);
  },
);

test('a "%" in a file name on disk is not taken for an escape', () => {
  // addressOfPath first turns "%" into "%25", so "%20" becomes "%2520", which escapeAddress then
  // keeps.
  expect(escapeAddress(addressOfPath('/DCIM/a%20b.jpg'))).toBe('file:///DCIM/a%2520b.jpg');
});

test("other apps' URIs and web URLs keep their meaning", () => {
  expect(escapeAddress('content://media/document/image%3A7?a=b')).toBe('content://media/document/image%3A7?a=b');
  expect(escapeWebAddress('http://[::1]:80/file/[a] b%20c.pdf?x=1|2')).toBe(
    'http://[::1]:80/file/%5Ba%5D%20b%20c.pdf?x=1%7C2',
  );
});
