/*
 * Checks how stored names turn into full addresses for pictures, videos, files, thumbnails,
 * watermarks and flags. Each row names an exported function, its input and the exact result,
 * against made-up hosts.
 */
import { expect, test } from 'vitest';
import { setEndpoints } from '@/core/platform/endpoints/buildEndpoints';

// Must run before mediaUrls is loaded, since the host constants are fixed on import. A static
// import would be hoisted above this call, hence the dynamic one below.
setEndpoints({ API_URL: 'https://api.test/', MEDIA_HOST: 'https://media.test', TOVIK_MEDIA_HOST: 'https://shop.test' });
const media = await import('./mediaUrls');

// Full and local addresses pass through getPhotoUrl unchanged. For thumbnails, only the last
// extension is replaced, so "a.b.jpg" keeps "a.b", and a video's URL moves to the photo host.
// "/storage/a.jpg" is local but has no form that can be displayed, hence undefined. The small
// thumbnail uses only the last path segment, so even a foreign URL ends up on the photo host.
test.each<[keyof typeof media, string | undefined, string | undefined]>([
  ['getPhotoUrl', undefined, ''],
  ['getPhotoUrl', 'a.jpg', 'https://media.test/photo/a.jpg'],
  ['getPhotoUrl', 'https://other.test/a.jpg', 'https://other.test/a.jpg'],
  ['getPhotoUrl', 'file:///data/a.jpg', 'file:///data/a.jpg'],
  ['getPhotoUrl', 'data:image/png;base64,AA==', 'data:image/png;base64,AA=='],
  ['getTovikPhotoUrl', 'a.jpg', 'https://shop.test/photo/a.jpg'],
  ['getVideoUrl', 'a.mp4', 'https://media.test/video/a.mp4'],
  ['getFileUrl', 'a.pdf', 'https://media.test/file/a.pdf'],
  ['getThumbnailUrl', 'a.b.jpg', 'https://media.test/photo/thumbnail_a.b.png'],
  ['getThumbnailUrl', 'https://media.test/photo/a.jpg', 'https://media.test/photo/a.jpg'],
  ['getThumbnailUrl', 'https://media.test/video/a.mp4', 'https://media.test/photo/thumbnail_a.png'],
  ['getThumbnailUrl', 'https://other.test/a.jpeg', 'https://other.test/a.png'],
  ['getThumbnailUrl', 'file:///data/a.jpg', 'file:///data/a.jpg'],
  ['getThumbnailUrl', '/storage/a.jpg', undefined],
  ['getThumbnailSmallUrl', 'https://other.test/a.jpg', 'https://media.test/photo/thumbnail_small_a.png'],
  ['getWaterMarkPhotoUrl', 'a.jpg', 'https://media.test/photo/watermark_a.jpg.png'],
  ['getWaterMarkPhotoUrl', 'https://media.test/video/a.mp4', 'https://media.test/video/a.mp4'],
  ['getWaterMarkPhotoUrl', 'https://other.test/a.jpg', 'https://other.test/a.png'],
  ['getCountryFlagUrl', 'kr', 'https://api.test/template/icon/flag/kr.svg'],
])('%s of %s', (name, stored, address) => {
  expect((media[name] as (name?: string) => unknown)(stored)).toBe(address);
});
