import { files } from '@/core/platform/files';
import { safeFileName } from '../files/names';
import { uuid } from '../identity';

export const getFilePath = (name: string, folder = files.cacheFolder) =>
  `${folder.replace(/\/$/, '')}/${safeFileName(name)}`;

/** Gives `work` a path with that file name in a new folder, and deletes the folder afterwards. */
export async function withTemporaryFile<T>(name: string, work: (path: string) => Promise<T>) {
  const folder = getFilePath(uuid());
  try {
    return await work(getFilePath(name, folder));
  } finally {
    await files.remove(folder).catch(() => {});
  }
}
