import { Directory, Paths } from 'expo-file-system';
import { PermissionsAndroid, Platform } from 'react-native';
import { fileAt, files, folderAt } from '../files';
import { freshAddress } from '../files/freshAddress';
import { localNotifications } from '../localNotifications';
import type { Downloads } from './types';

/** Each Android user has separate shared storage, under the same user id as in the app's private path. */
const person = /\/user\/(\d+)\//.exec(Paths.document.uri)?.[1] ?? '0';
const folder = `/storage/emulated/${person}/Download`;

/** No permission is needed above API level 29. Below, it is granted without a prompt if read access is. */
const getReady = async () =>
  Number(Platform.Version) <= 29 &&
  (await PermissionsAndroid.request(PermissionsAndroid.PERMISSIONS.WRITE_EXTERNAL_STORAGE!));

/** Public folders can only be created one level at a time, each from its parent. */
function makeFolder(path: string) {
  let made = folderAt(folder);
  for (const name of path.slice(folder.length).split('/').filter(Boolean)) {
    const next = new Directory(made, name);
    made = next.exists ? next : made.createDirectory(name);
  }
  return made;
}

/** A file can only be copied into a public folder under its own name. */
async function publish(path: string, write: (temporary: string) => Promise<unknown>) {
  const end = path.lastIndexOf('/');
  const temporary = freshAddress(files.cacheFolder, path.slice(end + 1));
  try {
    await write(temporary);
    await getReady();
    await fileAt(temporary).copy(makeFolder(path.slice(0, end)), { overwrite: true });
  } finally {
    await files.remove(temporary);
  }
}

export const downloads: Downloads = {
  folder,
  exists: files.exists,

  async save({ url, path, notification }) {
    await publish(path, temporary => files.download(url, temporary));
    if (notification) {
      // The file is saved, so a failed notification must not fail the download.
      const { title, description: body } = notification;
      await localNotifications.show({ title, body }).catch(() => {});
    }
    return path;
  },

  moveIn: (uri, path) => publish(path, temporary => files.move(uri, temporary)),

  async handOut() {},
};
