import { getLocalStorageItem, setLocalStorageItem } from '@/core/storage/keyValue';
import { personal } from '@/core/storage/personal';
import { UPLOADED_AS } from '@/core/storage/settings';
import type { UploadedFile } from '../answers/files';
import { localAddress, type UploadFile } from './vocabulary';

/** The latest names outlive the end of the app, as forms do. A sign-out deletes them. */
const MOST_KEPT = 100;

const names = personal(new Map<string, string>());

function readNames() {
  if (names.size > 0) return names;
  for (const [address, name] of getLocalStorageItem<[string, string][]>(UPLOADED_AS) ?? []) names.set(address, name);
  return names;
}

/** Remembers the names that files of the device have got on the server. */
export function noteUploads(files: readonly UploadFile[], uploaded: readonly UploadedFile[]) {
  for (const [i, { url }] of uploaded.entries()) readNames().set(localAddress(files[i] ?? {}), url);
  try {
    setLocalStorageItem(UPLOADED_AS, [...names].slice(-MOST_KEPT));
  } catch (error) {
    console.debug('CheckUpload: no room to keep its name', error);
  }
}

/** The latest names, by the files' addresses on the device. */
export const readUploads = (): ReadonlyMap<string, string> => readNames();

/** What a file is recognised by in the server's records: its latest name there, or its address if it has none yet. */
export const uploadedAs = (file: UploadFile) => readNames().get(localAddress(file)) ?? localAddress(file);
