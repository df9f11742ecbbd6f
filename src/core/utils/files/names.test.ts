/*
 * Fixes how file names are made for display and for saving: shortened names, names from the clock,
 * and names sent by others that are reduced to one harmless path segment. The saving cases combine
 * the cleaned name with an extension taken from the media's address.
 */
import { describe, expect, test, vi } from 'vitest';
import { PHOTO_HOST, VIDEO_HOST } from './mediaHosts';
import { getShortName, getShortenedFileName, getFileNameByNow, safeFileName, getSavedFileName } from './names';

// At most 22 characters of the last segment are kept before an extension is added. The 23
// characters of "abcdefghijklmnopqrs.jpg" therefore lose their "g" and then gain ".jpg".
test.each([
  ['', ''],
  ['photo.jpg', 'photo.jpg.jpg'],
  ['abcdefghijklmnopqrs.jpg', 'abcdefghijklmnopqrs.jp.jpg'],
  ['abcdefghijklmnopqrstuvwxyz.png', 'abcdefghijklmnopqrstuv.png'],
  ['a b.pdf', 'a b.pdf.pdf'],
  [`${PHOTO_HOST}/abc`, 'abc.jpeg'],
  ['https://host/files/abcdefghijklmnopqrstuvwxyz', 'abcdefghijklmnopqrstuv'],
])('the short name of %j is %j', (url, short) => expect(getShortName(url)).toBe(short));

// The dots and the ending count towards the length: "rep" + "..." + ".pdf" makes 10.
test.each([
  ['report_final_version.pdf', 10, 'rep....pdf'],
  ['abcdefghijkl', 8, 'abcd...l'],
  ['short.pdf', 20, 'short.pdf'],
  [undefined, 5, ''],
])('%s shortened to %i characters', (name, length, shown) => expect(getShortenedFileName(name, length)).toBe(shown));

test('a name made from the time has no characters that break a path', () => {
  // Months count from 0, so 2 is March and the name starts with "03".
  vi.useFakeTimers({ now: new Date(2024, 2, 5, 14, 7) });
  expect(getFileNameByNow('ticket')).toBe('ticket_03052024_1407');
  vi.useRealTimers();
});

describe('a name by a stranger names a file in the folder that it is joined to', () => {
  const url = 'https://host/file/k3j2.pdf';
  // Percent escapes are decoded once only: "%252e" becomes "%2e", whose "%" then turns into "_".
  // Names with nothing usable left fall back to the url's short name, "k3j2.pdf.pdf".
  test.each([
    ['../../../databases/VemoChat.db', 'VemoChat.db'],
    ['..\\..\\evil.pdf', 'evil.pdf'],
    ['%2e%2e%2F%2e%2e%2Fevil.pdf', 'evil.pdf'],
    ['%252e%252e%252fevil.pdf', '_2e_2e_2fevil.pdf'],
    ['..', 'k3j2.pdf.pdf'],
    ['%2E%2E', 'k3j2.pdf.pdf'],
    ['folder/', 'k3j2.pdf.pdf'],
    ['', 'k3j2.pdf.pdf'],
    [undefined, 'k3j2.pdf.pdf'],
    ['.nomedia', 'nomedia'],
    ['a\u0000b\n.pdf', 'ab.pdf'],
    ['\u202Efdp.exe', 'fdp.exe'],
    ['cut in an emoji \uD83D.pdf', 'cut in an emoji .pdf'],
    ['😀.pdf', '😀.pdf'],
    ['50% off #1?.pdf', '50_ off _1_.pdf'],
    ['100%25 sure%20thing%.pdf', '100_ sure thing_.pdf'],
    ['계획 (최종).pdf', '계획 (최종).pdf'],
  ])('%j becomes %j', (name, safe) => {
    expect(safeFileName(name, url)).toBe(safe);
    // Cleaning a clean name must change nothing, so a name may pass through twice.
    expect(safeFileName(safe)).toBe(safe);
  });

  test('a long name stays below what file systems take, and keeps its extension', () => {
    const name = safeFileName(`${'계획'.repeat(200)}.pdf`);
    // The limit is in bytes, not characters: each of these 400 Korean letters takes 3 bytes in
    // UTF-8, about 1200 in all.
    expect(new TextEncoder().encode(name).length).toBeLessThanOrEqual(200);
    expect(name).toMatch(/^계획.*\.pdf$/);
  });

  test('nothing at all is still a name', () => expect(safeFileName('..', '..')).toBe('file'));

  // An extension is added only where the name lacks one that fits the media: "beach" takes "png"
  // from the url, and "beach.txt" gets ".mp4" appended. A document named "plan" stays without one.
  test.each([
    ['a photo keeps its own name', `${PHOTO_HOST}/k3.png`, 'beach.heic', 'beach.heic'],
    ['a photo whose name has no extension', `${PHOTO_HOST}/k3.png`, 'beach', 'beach.png'],
    ['a photo that nobody has named', `${PHOTO_HOST}/k3`, undefined, 'k3.jpeg'],
    ['a video that calls itself a text', `${VIDEO_HOST}/k3`, 'beach.txt', 'beach.txt.mp4'],
    ['a drawing', `${PHOTO_HOST}/cake.svg`, 'cake.svg', 'cake.svg'],
    ['a document', 'https://host/file/k3', 'plan', 'plan'],
  ])('saved under: %s', (_, url, name, saved) => expect(getSavedFileName(url, name)).toBe(saved));
});
