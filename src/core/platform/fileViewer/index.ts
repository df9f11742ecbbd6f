import { startActivityAsync } from 'expo-intent-launcher';
import { fileAt, files, typeOf } from '../files';
import { freshAddress } from '../files/freshAddress';
import type { FileViewer } from './types';

const GRANT_READ_URI_PERMISSION = 1;

/** Only files in the app's own folders can be shared with other apps, so any other file is copied there first. */
async function readableByOthers(uri: string) {
  const isReadable = [files.cacheFolder, files.documentFolder, 'content://'].some(start => uri.startsWith(start));
  if (isReadable) return fileAt(uri);
  const copy = freshAddress(files.cacheFolder, uri.split('/').pop() ?? '');
  await files.copy(uri, copy);
  return fileAt(copy);
}

export const fileViewer: FileViewer = {
  async open(uri) {
    const file = await readableByOthers(uri);
    await startActivityAsync('android.intent.action.VIEW', {
      data: file.contentUri,
      type: typeOf(file) || '*/*',
      flags: GRANT_READ_URI_PERMISSION,
    });
  },
};
