/*
 * Pins down how names, hosts and MIME types decide whether something is an image, video, document
 * or gallery item. The tables run one path through several functions at once, because the
 * extension lists differ between them and a change to one list must not silently shift another.
 */
import { expect, test } from 'vitest';
import {
  isImage,
  isVideo,
  isDocument,
  isMediaUri,
  isZipUri,
  getMediaType,
  getFileKind,
  getMimeType,
  getFileExtensionForm,
} from './kinds';
import { PHOTO_HOST, VIDEO_HOST } from './mediaHosts';

// An extension must end the name, so "a.jpg?w=1" has no kind, while the same query after
// PHOTO_HOST does no harm because the host prefix decides. "a.mkv" is in the gallery's list but
// not among the extensions that getMediaType knows.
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

test('fewer extensions count as documents than have a MIME type', () => {
  expect([isDocument('a.ppt'), isDocument('a.pptx'), isZipUri('a.ZIP'), isImage(''), isVideo('')]).toEqual([
    true,
    false,
    true,
    false,
    false,
  ]);
});

// "constructor" would find an inherited member if the types were looked up in a plain object; it
// has to fall back like any unknown extension.
test.each([
  ['a.bmp', 'application/x-MS-bmp'],
  ['a.apk', 'application/vnd.Android.package-archive'],
  ['a.html', 'text/plain'],
  ['a.JPG', 'image/jpeg'],
  ['a.constructor', '*/*'],
  ['a', '*/*'],
])('%s travels as %s', (name, type) => expect(getMimeType(name)).toBe(type));

// The MIME type stands in for `file_type`, as it does before an upload. "bmp" maps to an
// "application/" type and stays a photo only through getFileKind's own comparison; "mkv" and "3gp"
// rely on the "video/" prefix.
test.each([
  ['photo', ['jpg', 'png', 'gif', 'bmp', 'webp', 'heic', 'heif', 'avif']],
  ['video', ['mp4', 'm4v', 'mov', 'webm', 'avi', 'mkv', '3gp']],
])('what a phone keeps as a %s is still one after its upload', (kind, extensions) => {
  const kinds = extensions.map(extension => getFileKind({ file_type: getMimeType(`a.${extension}`) }));
  expect(kinds).toEqual(extensions.map(() => kind));
});

// `origin_name` decides if it has an extension; "Party" has none, so the url's "mp4" does. A given
// `file_type` beats both, even for a name ending in ".jpg".
test.each([
  ['photo', { origin_name: 'Berlin%20trip.JPG', url: 'a7f3' }],
  ['video', { origin_name: 'Party', url: 'a7f3.mp4' }],
  ['file', { origin_name: 'notes.pdf', url: 'a7f3.pdf' }],
  ['file', { file_type: 'file', origin_name: 'sent as a document.jpg' }],
])('a server that leaves out the type has stored a %s: %j', (kind, file) => expect(getFileKind(file)).toBe(kind));

test('only some documents can become a data address', () => {
  expect(getFileExtensionForm('https://host/a.SVG')).toBe('svg+xml');
  expect(() => getFileExtensionForm('https://host/a.zip')).toThrow('Unsupported file type');
});
