import { Directory, Paths } from 'expo-file-system';
import { PermissionsAndroid, Platform } from 'react-native';
import { fileAt, files, folderAt } from '../files';
import { freshAddress } from '../files/freshAddress';
import { localNotifications } from '../localNotifications';
import type { Downloads } from './types';

/** Each person who shares the device has a storage of their own, numbered like the app's private folders. */
const person = /\/user\/(\d+)\//.exec(Paths.document.uri)?.[1] ?? '0';
const folder = `/storage/emulated/${person}/Download`;

/** Newer systems let every app write there. Older ones grant it unasked to whoever may read the storage. */
const getReady = async () =>
  Number(Platform.Version) <= 29 &&
  (await PermissionsAndroid.request(PermissionsAndroid.PERMISSIONS.WRITE_EXTERNAL_STORAGE!));

/** Public folders can only be made one by one, from the one above. */
function makeFolder(path: string) {
  let made = folderAt(folder);
  for (const name of path.slice(folder.length).split('/').filter(Boolean)) {
    const next = new Directory(made, name);
    made = next.exists ? next : made.createDirectory(name);
  }
  return made;
}

export const downloads: Downloads = {
  folder,
  exists: files.exists,

  async save({ url, path, notification }) {
    const end = path.lastIndexOf('/');
    const temporary = freshAddress(files.cacheFolder, path.slice(end + 1));
    try {
      await files.download(url, temporary);
      await getReady();
      await fileAt(temporary).copy(makeFolder(path.slice(0, end)), { overwrite: true });
    } finally {
      await files.remove(temporary);
    }
    if (notification) {
      // The file is there, whether or not it can be announced.
      const { title, description: body } = notification;
      await localNotifications.show({ title, body }).catch(() => {});
    }
    return path;
  },

  async handOut() {},
};
