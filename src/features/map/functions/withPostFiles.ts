import type { MapImage } from '@/core/network/answers/map';

/** A business's pictures after one of its posts has changed: new ones come first. Without files, the post is gone. */
export function withPostFiles(images: readonly MapImage[], postId: string, files: readonly MapImage[] = []) {
  const left = images.filter(image => image.post_id !== postId || files.some(({ id }) => id === image.id));
  const known = new Set(images.map(({ id }) => id));
  const added = files.flatMap(file => (known.has(file.id) ? [] : { ...file, post_id: file.post_id ?? postId }));
  return [...added, ...left];
}
