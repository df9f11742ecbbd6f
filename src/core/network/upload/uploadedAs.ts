import { personal } from '@/core/storage/personal';
import type { UploadedFile } from '../answers/files';
import { localAddress, type UploadFile } from './vocabulary';

const names = personal(new Map<string, string>());

/** Remembers the names that files of the device have got on the server. */
export function noteUploads(files: readonly UploadFile[], uploaded: readonly UploadedFile[]) {
  for (const [i, { url }] of uploaded.entries()) names.set(localAddress(files[i] ?? {}), url);
}

/** What a file is recognised by in the server's records: its latest name there, or its address if it has none yet. */
export const uploadedAs = (file: UploadFile) => names.get(localAddress(file)) ?? localAddress(file);
