/*
 * Checks what is read from loosely filled media records: their proportions, their display and
 * download URLs, and whether a watermarked copy exists. The expected addresses are built from the
 * same host constants that the code uses, so they hold for whatever endpoints are configured.
 */
import { expect, test } from 'vitest';
import { PHOTO_HOST, VIDEO_HOST } from './mediaHosts';
import {
  getAspectRatio,
  getImageUrls,
  getCorrectMediaUrl,
  getOriginMediaDownloadUrl,
  hasWatermark,
} from './mediaRecords';

// From 100 upwards a ratio counts as hundredths, so 150 becomes 1.5. A ratio of 0 counts as
// unknown and 300 / 200 is used; with no sizes either, the picture is taken as square.
test.each([
  [{ ratio: 150 }, 1.5],
  [{ ratio: 1.5 }, 1.5],
  [{ ratio: 0, width: 300, height: 200 }, 1.5],
  [{}, 1],
])('%j is %d times as wide as high', (media, ratio) => expect(getAspectRatio(media)).toBe(ratio));

test('each record has its place, also one that is no picture', () => {
  const records = ['photo', 'file', 'video'].map(file_type => ({ file_type, url: 'a' }));
  expect(getImageUrls(records)).toEqual([`${PHOTO_HOST}/a`, '', `${VIDEO_HOST}/a`]);
  // Without `file_type` or `origin_name`, the kind comes from the url's extension.
  const untyped = ['a.jpg', 'a.pdf', 'a.mp4'].map(url => ({ url }));
  expect(getImageUrls(untyped)).toEqual([`${PHOTO_HOST}/a.jpg`, '', `${VIDEO_HOST}/a.mp4`]);
  expect(getImageUrls(null)).toEqual([]);
});

test('the copy that the person has cropped comes first', () => {
  // A null `cropUri` is passed over, and the local `uri` then wins over the server's `url`.
  const media = { cropUri: null, uri: 'file:///a.jpg', url: 'b.jpg' };
  expect(getCorrectMediaUrl(media)).toBe('file:///a.jpg');
  expect(getCorrectMediaUrl('c.jpg')).toBe('c.jpg');
  expect(getOriginMediaDownloadUrl({ file_data: { url: 'd.mp4' } })).toBe(`${VIDEO_HOST}/d.mp4`);
  expect(getOriginMediaDownloadUrl({ url: 'd.png' })).toBe(`${PHOTO_HOST}/d.png`);
  expect([hasWatermark({ post_id: 4, watermark_file: 'w' }), hasWatermark({ post_id: 4 })]).toEqual([true, false]);
});
