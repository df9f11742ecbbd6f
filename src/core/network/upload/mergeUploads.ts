import type { UploadedFile } from '../answers/files';
import { brokenFailure } from '../failure';
import { uploadApi } from '../services/registry';
import { isStored, withStored } from './storedFiles';
import { uploadInTurn } from './uploadInTurn';
import { FileSource, type UploadFile } from './vocabulary';

type FileRecord = Partial<UploadedFile>;

async function uploadAlone(file: UploadFile, source: FileSource) {
  const answer = await uploadApi.uploadFiles([file], source);
  if (!Array.isArray(answer) || answer.length === 0) throw brokenFailure('unreadable');
  return answer;
}

/**
 * Uploads the new files in `media` and returns the request's file list: the uploaded files, with the
 * already stored ones at their original positions. Rejects if any upload fails.
 */
async function mergedList(media: readonly UploadFile[], stored: readonly FileRecord[], source: FileSource) {
  const added = media.filter(file => !isStored(file));
  const uploaded = (await uploadInTurn(`form ${source}`, added, file => uploadAlone(file, source))).flat();
  return { merged: withStored(uploaded, media, stored), uploaded };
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
  /** The key of the request's file list. */
  mediasKey?: string;
}

/** Uploads a request's new files and writes the merged list into the request. A saga worker runs it before sending. */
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

/**
 * An alias, not a hook. In components use the name above: lint and the React Compiler would treat this one as a hook.
 */
export const useHandleUpdateMediaFile = handleUpdateMediaFile;

/** Only for upload responses, whose names are percent-encoded. Names in stored records are already decoded. */
export function decodeUploadedName(name: string) {
  try {
    return decodeURIComponent(name);
  } catch {
    // Not valid percent-encoding, like "50% off.pdf": keep the name.
    return name;
  }
}

function decodeNames(file: FileRecord) {
  for (const field of ['origin_name', 'search_text'] as const) {
    const name = file[field];
    if (name) file[field] = decodeUploadedName(name);
  }
}

/** Like `handleUpdateMediaFile`, for documents: it also decodes their names, which are displayed. */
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
