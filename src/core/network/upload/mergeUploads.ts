import { latest } from '@/core/utils/generation';
import type { UploadedFile } from '../answers/files';
import { brokenFailure, RequestFailure } from '../failure';
import { uploadApi } from '../services/registry';
import { FileSource, type UploadFile } from './vocabulary';

type FileRecord = Partial<UploadedFile>;

const sameId = (a: UploadFile['id'], b: UploadFile['id']) => String(a) === String(b);

async function uploadAlone(file: UploadFile, source: FileSource) {
  const answer = await uploadApi.uploadFiles([file], source);
  if (!Array.isArray(answer) || answer.length === 0) throw brokenFailure('unreadable');
  return answer;
}

/**
 * Uploads what is new in `media`, all at the same time, and answers the list that the request is to carry: files that
 * the server has already, as the request holds them, at their places between the new ones. Fails if any upload does.
 */
async function mergedList(media: readonly UploadFile[], stored: readonly FileRecord[], source: FileSource) {
  const isWanted = latest();
  const added = media.filter(({ id }) => !id);
  const uploaded = (await Promise.all(added.map(file => uploadAlone(file, source)))).flat();
  // The caller sends its request next, and would do so in the name of whoever is signed in by now.
  if (!isWanted()) throw new RequestFailure('cancelled');
  const merged: FileRecord[] = [...uploaded];
  media.forEach(({ id }, position) => {
    const known = id && stored.find(record => sameId(record.id, id));
    if (known) merged.splice(position, 0, known);
  });
  return { merged, uploaded };
}

const storedIn = (request: Record<string, unknown>, key: string) =>
  Array.isArray(request[key]) ? (request[key] as FileRecord[]) : [];

interface MediaUpdate {
  media: readonly UploadFile[];
  /** Changed in place, once every upload has succeeded. */
  request: object;
  /** The first file becomes the request's `avatar`. */
  hasUpdateAvatar?: boolean;
  hasUpdateCover?: boolean;
  fileSource?: FileSource;
  /** The request's list of files. */
  mediasKey?: string;
}

/** Puts a record's new files on the server before the record is sent. A worker runs it as one of its steps. */
export async function handleUpdateMediaFile({
  media,
  request,
  hasUpdateAvatar = false,
  hasUpdateCover = false,
  fileSource = FileSource.DEFAULT,
  mediasKey = 'images',
}: MediaUpdate): Promise<void> {
  const fields = request as Record<string, unknown>;
  const { merged } = await mergedList(media, storedIn(fields, mediasKey), fileSource);
  fields[mediasKey] = merged;
  if (hasUpdateAvatar) fields.avatar = merged[0]?.url;
  if (hasUpdateCover) fields.cover = merged[0]?.url;
}

/** The same, and no hook. Inside a component, lint and the compiler would take it for one: use the name above there. */
export const useHandleUpdateMediaFile = handleUpdateMediaFile;

/** Names come percent-encoded from an upload, and only from there: what was stored before holds them as they are. */
function decodeNames(file: FileRecord) {
  for (const field of ['origin_name', 'search_text'] as const) {
    const name = file[field];
    if (!name) continue;
    try {
      file[field] = decodeURI(name);
    } catch {
      // "50% off.pdf" is no escape.
    }
  }
}

/** The same for documents, whose names people read. */
export async function uploadFile(
  files: readonly UploadFile[],
  request: object,
  key = 'images',
  source = FileSource.DEFAULT,
): Promise<void> {
  const fields = request as Record<string, unknown>;
  const { merged, uploaded } = await mergedList(files, storedIn(fields, key), source);
  uploaded.forEach(decodeNames);
  fields[key] = merged;
}
