/*
 * Follows picked and shared files through four clean-ups, each standing for one start of the app.
 * A file goes only if two clean-ups in a row find that no unsent row and no store mentions its
 * folder. The steps build on each other, so their order matters.
 */
import { expect, test } from 'vitest';
import './tables/schema';
import { noteUploads } from '@/core/network/upload/uploadedAs';
import { files } from '@/core/platform/files';
import { freshAddress } from '@/core/platform/files/freshAddress';
import { openKeyValueStore } from '@/core/platform/keyValue';
import { database } from './database/database';
import { create, update } from './database/operations';
import { setLocalStorageItem } from './keyValue';
import { removeLeftFiles } from './removeLeftFiles';
import { messageSchema } from './tables/messages';
import { eventsSchema } from './tables/tasks';

test('a picked file goes once it is sent, but not before, nor while a draft or an open form may need it', async () => {
  const pick = async (name: string) => (await files.keep(new Blob([name]), name)).uri;
  const [message, task, draft] = [await pick('message.pdf'), await pick('task.pdf'), await pick('draft.pdf')];
  const [upload, left] = [await pick('upload.jpg'), await pick('left.pdf')];
  const [shared, sketch] = ['shared.pdf', 'sketch.png'].map(name => freshAddress(files.cacheFolder, name)) as [
    string,
    string,
  ];
  await Promise.all([shared, sketch].map(uri => files.writeText(uri, 'A copy')));
  const content = { files: [{ url: message, localPath: message }] };
  // A message id of 0 and the offline flag mark these rows as unsent, which is what keeps their
  // files.
  await database.write(
    create(messageSchema, { id: 'message', message_id: 0, content }),
    create(eventsSchema, { id: 'task', is_offline_status: true, attachment_files: [{ uri: task }] }),
  );
  // The draft is JSON inside JSON, so its quotes are escaped. The folder is still found, because
  // the slashes around it are not.
  setLocalStorageItem('DARO_DRAFT_post', JSON.stringify({ files: [{ uri: draft }] }));
  openKeyValueStore('Chat-Store').set('images', JSON.stringify([{ uri: upload }, { uri: sketch }]));

  await removeLeftFiles();
  expect(await files.exists(left), 'a form may hold it').toBe(true);
  // Picked after the first clean-up, so the second one can only note it as unneeded, while "left"
  // and "shared" were noted before and are deleted.
  const picked = await pick('since.pdf');
  await removeLeftFiles();
  const isThere = () =>
    Promise.all([message, task, draft, upload, sketch, left, shared, picked].map(uri => files.exists(uri)));
  expect(await isThere()).toEqual([true, true, true, true, true, false, false, true]);

  // The note of an upload is skipped when needed files are collected, so it doesn't keep the local
  // copy.
  noteUploads([{ url: message }], [{ url: 'message.pdf' }]);
  await database.write(
    update(messageSchema, 'message', sent => {
      sent.message_id = 7;
      sent.content = { files: [{ url: 'message.pdf' }] };
    }),
  );
  await removeLeftFiles();
  // The third clean-up deletes "since.pdf" and notes the file of the sent message, which this
  // fourth one deletes.
  await removeLeftFiles();
  expect(await isThere()).toEqual([false, true, true, true, true, false, false, false]);
});
