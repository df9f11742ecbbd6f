/*
 * Pins down how file names, kinds, sizes and media addresses are derived, mostly as tables of
 * input and expected result. Much of it is pure text work on a path, so no file is read. The media
 * hosts come from the endpoints, because an address on them counts as a photo or video even
 * without an extension. The size checks report through `toastRef`, which those tests replace with
 * a mock and clear again afterwards.
 */
import { afterEach, describe, expect, test, vi } from 'vitest';
import { PHOTO_HOST, VIDEO_HOST } from '@/core/network/endpoints';
import { toastRef } from './feedback';
import {
  checkValidFile,
  convertLocalIdentifierToAssetLibrary,
  formatBytes,
  getAspectRatio,
  getCorrectMediaUrl,
  getFileExtension,
  getFileExtensionForm,
  getFileName,
  getFileNameByNow,
  getFileNameIgnoreExtension,
  getFileNameIncludedExtension,
  getImageUrls,
  getMediaType,
  getMimeType,
  getOriginMediaDownloadUrl,
  getRealPath,
  getSavedFileName,
  getShortenedFileName,
  getShortName,
  hasWatermark,
  isDocument,
  isImage,
  isMediaUri,
  isVideo,
  isZipUri,
  safeFileName,
} from './files';

/**
 * The same 1024-based unit as the upload limits; `formatBytes` counts in steps of 1000 instead.
 */
const MB = 1024 * 1024;

describe('names', () => {
  // A dot counts only in the last segment, so 'dir.old/file' has no extension. In '.profile'
  // nothing stands before the dot, so the stem falls back to the whole name. A query is not cut
  // off and ends up in the extension.
  test.each([
    ['archive.tar.GZ', 'archive.tar.GZ', 'gz', 'archive.tar'],
    ['README', 'README', '', 'README'],
    ['dir.old/file', 'file', '', 'file'],
    ['C:\\photos\\x.JPG', 'x.JPG', 'jpg', 'x'],
    ['https://host/x.jpg?w=1', 'x.jpg?w=1', 'jpg?w=1', 'x'],
    ['.profile', '.profile', 'profile', '.profile'],
    [undefined, '', '', ''],
  ])('%s is taken apart', (path, name, extension, stem) => {
    expect([getFileName(path), getFileExtension(path), getFileNameIgnoreExtension(path)]).toEqual([
      name,
      extension,
      stem,
    ]);
  });

  // `getFileName` splits at backslashes as well and would give 'd.png' here.
  test('only the plain slash ends a folder where the extension is wanted, too', () => {
    expect(getFileNameIncludedExtension('a\\b/c\\d.png')).toBe('c\\d.png');
  });

  // The name is cut to 22 characters before the extension is added. 'abcdefghijklmnopqrs.jpg' has
  // 23, so it loses its 'g' and then gets '.jpg' after '.jp'. Without an extension, only an
  // address on the photo host gets 'jpeg'.
  test.each([
    ['', ''],
    ['photo.jpg', 'photo.jpg.jpg'],
    ['abcdefghijklmnopqrs.jpg', 'abcdefghijklmnopqrs.jp.jpg'],
    ['abcdefghijklmnopqrstuvwxyz.png', 'abcdefghijklmnopqrstuv.png'],
    ['a b.pdf', 'a b.pdf.pdf'],
    [`${PHOTO_HOST}/abc`, 'abc.jpeg'],
    ['https://host/files/abcdefghijklmnopqrstuvwxyz', 'abcdefghijklmnopqrstuv'],
  ])('the short name of %j is %j', (url, short) => expect(getShortName(url)).toBe(short));

  // The dots and the extension count towards the length: 10 - 4 - 3 leaves 'rep'. Without a dot in
  // the name, its last character is taken for the extension, hence 'abcd...l'.
  test.each([
    ['report_final_version.pdf', 10, 'rep....pdf'],
    ['abcdefghijkl', 8, 'abcd...l'],
    ['short.pdf', 20, 'short.pdf'],
    [undefined, 5, ''],
  ])('%s shortened to %i characters', (name, length, shown) => expect(getShortenedFileName(name, length)).toBe(shown));

  test('a name by the moment has nothing that a path would stumble over', () => {
    // Months count from 0, so this is 5 March, 14:07. The clock is fixed because the name is made
    // from the current moment.
    vi.useFakeTimers({ now: new Date(2024, 2, 5, 14, 7) });
    expect(getFileNameByNow('ticket')).toBe('ticket_03052024_1407');
    vi.useRealTimers();
  });

  test('paths of the shared storage become addresses', () => {
    expect(getRealPath('/storage/emulated/0/a.png')).toBe('file:///storage/emulated/0/a.png');
    expect(getRealPath('content://media/1')).toBe('content://media/1');
    expect(convertLocalIdentifierToAssetLibrary('id', 'name')).toBe('id');
  });
});

describe('a name by a stranger names a file in the folder that it is joined to', () => {
  // The fallback when nothing is left of a name. `getShortName` doubles its short extension, which
  // gives 'k3j2.pdf.pdf'.
  const url = 'https://host/file/k3j2.pdf';
  // Escapes are undone before the last segment is taken, so an encoded slash separates folders
  // too. They are undone only once: '%252e' becomes '%2e', and its percent sign then turns into
  // '_'.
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
    // Cleaning a name that is already clean must not change it, so it can pass through here more
    // than once.
    expect(safeFileName(safe)).toBe(safe);
  });

  test('a long name stays below what file systems take, and keeps its extension', () => {
    // 400 characters of 3 bytes each. The extension reserves 4 × 4 bytes, which leaves 184 for the
    // stem: 61 characters, or 183 bytes. With '.pdf' that makes 187.
    const name = safeFileName(`${'계획'.repeat(200)}.pdf`);
    expect(new TextEncoder().encode(name).length).toBeLessThanOrEqual(200);
    expect(name).toMatch(/^계획.*\.pdf$/);
  });

  test('nothing at all is still a name', () => expect(safeFileName('..', '..')).toBe('file'));

  // The kind comes from the address, and a name that already shows that kind stays as it is.
  // Otherwise the address's own extension is added if it fits the kind, or else 'mp4' or 'jpeg'.
  test.each([
    ['a photo keeps its own name', `${PHOTO_HOST}/k3.png`, 'beach.heic', 'beach.heic'],
    ['a photo whose name has no extension', `${PHOTO_HOST}/k3.png`, 'beach', 'beach.png'],
    ['a photo that nobody has named', `${PHOTO_HOST}/k3`, undefined, 'k3.jpeg'],
    ['a video that calls itself a text', `${VIDEO_HOST}/k3`, 'beach.txt', 'beach.txt.mp4'],
    ['a document', 'https://host/file/k3', 'plan', 'plan'],
  ])('saved under: %s', (_, url, name, saved) => expect(getSavedFileName(url, name)).toBe(saved));
});

describe('kinds', () => {
  // The two answers come from separate lists, so HEIC is an image that the gallery's list lacks,
  // and MKV is the reverse. A query spoils the extension, but an address on a media host is still
  // known by its beginning.
  test.each([
    ['a.HEIC', 'image', false],
    ['a.gif', 'image', true],
    ['a.webm', 'video', false],
    ['a.mkv', null, true],
    ['a.jpg?w=1', null, false],
    [`${PHOTO_HOST}/abc?w=1`, 'image', false],
    [`${VIDEO_HOST}/abc`, 'video', false],
    ['a.pdf', null, false],
    [null, null, false],
  ])('%s: %s, in the gallery’s list %s', (path, kind, isMedia) => {
    expect([getMediaType(path), isMediaUri(path)]).toEqual([kind, isMedia]);
  });

  test('documents are told by fewer extensions than have a type', () => {
    expect([isDocument('a.ppt'), isDocument('a.pptx'), isZipUri('a.ZIP'), isImage(''), isVideo('')]).toEqual([
      true,
      false,
      true,
      false,
      false,
    ]);
  });

  // The types lie in a `Map`, so a name that plain objects inherit, such as 'constructor', finds
  // nothing.
  test.each([
    ['a.bmp', 'application/x-MS-bmp'],
    ['a.apk', 'application/vnd.Android.package-archive'],
    ['a.html', 'text/plain'],
    ['a.JPG', 'image/jpeg'],
    ['a.constructor', '*/*'],
    ['a', '*/*'],
  ])('%s travels as %s', (name, type) => expect(getMimeType(name)).toBe(type));

  test('only some documents can become a data address', () => {
    expect(getFileExtensionForm('https://host/a.SVG')).toBe('svg+xml');
    expect(() => getFileExtensionForm('https://host/a.zip')).toThrow('Unsupported file type');
  });
});

describe('sizes', () => {
  // 1023 / 1000 is 1.023, rounded to two decimals; converting back to a number drops the zero of
  // '1.50'.
  test.each([
    [0, '0 Bytes'],
    [999, '999 Bytes'],
    [1023, '1.02 KB'],
    [1500, '1.5 KB'],
    [1_000_000, '1 MB'],
    [1_000_000_000, '1 GB'],
    [undefined, '0 Bytes'],
    [-5, '0 Bytes'],
  ])('%s bytes are %s', (bytes, text) => expect(formatBytes(bytes)).toBe(text));

  afterEach(() => {
    toastRef.current = null;
  });

  // A file exactly at its limit is refused. The format is checked before the size, so the 900 MB
  // GIF is told about its format. In the last row the file itself is tiny and only the total is
  // too large.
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

    // Forgets the toast of the first call, so that the same file can be tried again in silence.
    show.mockClear();
    checkValidFile({ ...file, isShowMessage: false });
    expect(show).not.toHaveBeenCalled();
  });

  // Values from 100 up are read as hundredths, so 150 is 1.5. A ratio of 0 counts as missing and
  // gives way to 300 / 200; with no sizes either, the result is 1.
  test.each([
    [{ ratio: 150 }, 1.5],
    [{ ratio: 1.5 }, 1.5],
    [{ ratio: 0, width: 300, height: 200 }, 1.5],
    [{}, 1],
  ])('%j is %d times as wide as high', (media, ratio) => expect(getAspectRatio(media)).toBe(ratio));
});

describe('addresses of media', () => {
  // The result keeps the records' positions, so an index fits both lists; a plain file leaves an
  // empty text.
  test('each record has its place, also one that is no picture', () => {
    const records = ['photo', 'file', 'video'].map(file_type => ({ file_type, url: 'a' }));
    expect(getImageUrls(records)).toEqual([`${PHOTO_HOST}/a`, '', `${VIDEO_HOST}/a`]);
    expect(getImageUrls(null)).toEqual([]);
  });

  // A null `cropUri` is passed over for the local address, which comes before the server's;
  // `file_data` is asked last. For a download, the extension then decides between the video and
  // the photo host.
  test('the copy that the person has cropped comes first', () => {
    const media = { cropUri: null, uri: 'file:///a.jpg', url: 'b.jpg' };
    expect(getCorrectMediaUrl(media)).toBe('file:///a.jpg');
    expect(getCorrectMediaUrl('c.jpg')).toBe('c.jpg');
    expect(getOriginMediaDownloadUrl({ file_data: { url: 'd.mp4' } })).toBe(`${VIDEO_HOST}/d.mp4`);
    expect(getOriginMediaDownloadUrl({ url: 'd.png' })).toBe(`${PHOTO_HOST}/d.png`);
    expect([hasWatermark({ post_id: 4, watermark_file: 'w' }), hasWatermark({ post_id: 4 })]).toEqual([true, false]);
  });
});
