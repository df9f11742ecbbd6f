import { isLocalUrl } from '@/core/utils/files/mediaUrls';
import type { UploadFile } from './vocabulary';

/** Whether the server has the file. It may have answered the upload with an address only, and without an `id`. */
export const isStored = ({ id, url }: UploadFile) => !!id || (!!url && !isLocalUrl(url));

const isSameFile = (a: UploadFile, b: UploadFile) =>
  a.id && b.id ? String(a.id) === String(b.id) : !!a.url && a.url === b.url;

/** The uploaded records, with those of `stored` that the form has kept at the places that they have there. */
export function withStored<Stored extends UploadFile>(
  uploaded: readonly Stored[],
  form: readonly UploadFile[],
  stored: readonly Stored[],
): Stored[] {
  const merged = [...uploaded];
  form.forEach((file, position) => {
    const known = isStored(file) && stored.find(record => isSameFile(record, file));
    if (known) merged.splice(position, 0, known);
  });
  return merged;
}
