/*
 * Checks that choosing files from the disk keeps each chosen file, even if room is made on the
 * disk between two saves. The test uses the real database, file store and selection, and replaces
 * only the file dialog and the gallery's `save`.
 */
import { configureStore } from '@reduxjs/toolkit';
import { expect, test, vi } from 'vitest';
import '@/core/storage/tables/schema';
import type { AppStore } from '@/app/store';
import { files } from '@/core/platform/files';
import { gallery } from '@/core/platform/gallery';
import { pictures } from '@/core/platform/pictures';
import { database } from '@/core/storage/database/database';
import { create } from '@/core/storage/database/operations';
import { setUid } from '@/core/storage/signInKeys';
import { messageSchema } from '@/core/storage/tables/messages';
import { registerStore } from '@/core/store/store';
import { chooseFromDisk } from './addPictures';
import { getCurrentSelection } from './cameraRollSelectors';
import { cameraRollReducer } from './cameraRollSlice';
import { makeRoom } from './makeRoom';

test('a photo that is sent once more stays, though the disk is full again when the next one is added', async () => {
  // `chooseFromDisk` reads and writes the selection through the registered store. Only the camera
  // roll's part is needed, hence the cast.
  registerStore(configureStore({ reducer: { cameraRoll: cameraRollReducer } }) as unknown as AppStore);
  setUid('me');
  // Name and size match the first picked file: the blob "photo" is 5 bytes long. This is what
  // makes that file look like one that was sent before.
  const content = { files: [{ url: '7.jpg', origin_name: 'sent before.jpg', size: 5 }] };
  await database.write(create(messageSchema, { id: '7', message_id: 7, creator_id: 'me', content }));
  const names = ['sent before.jpg', 'new.jpg'];
  const pick = async (name: string) => {
    const file = await files.keep(new Blob(['photo']), name, 'image/jpeg');
    return { ...file, width: 1, height: 1, duration: 0 };
  };
  vi.spyOn(pictures, 'pick').mockResolvedValue(await Promise.all(names.map(pick)));
  // The real function is taken before the spy replaces it, or the mock would call itself without
  // end.
  const { save } = gallery;
  vi.spyOn(gallery, 'save').mockImplementation(async (...photo) => {
    await makeRoom();
    return save(...photo);
  });

  await chooseFromDisk({});
  const selected = getCurrentSelection();
  // The selection must follow the order of picking, and both files must still exist behind their
  // addresses.
  expect(selected.map(({ name }) => name)).toEqual(names);
  expect(await Promise.all(selected.map(({ uri }) => files.exists(uri)))).toEqual([true, true]);
});
