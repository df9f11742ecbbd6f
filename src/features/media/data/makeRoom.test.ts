import { expect, test, vi } from 'vitest';
import '@/core/storage/tables/schema';
import { files } from '@/core/platform/files';
import { append, CHOSEN_ALBUM, libraryFolder } from '@/core/platform/gallery/browserLibrary';
import { database } from '@/core/storage/database/database';
import { create } from '@/core/storage/database/operations';
import { messageSchema } from '@/core/storage/tables/messages';
import { makeRoom } from './makeRoom';

vi.mock(import('@/core/store/store'));

test('of photos that an older app has sent, only those make room that still stand in a message', async () => {
  const size = 5000;
  const uris: string[] = [];
  for (const filename of ['sent.jpg', 'unsent.jpg', 'recalled.jpg', 'waiting.jpg', 'other.jpg']) {
    const uri = `${libraryFolder()}/${CHOSEN_ALBUM}/${filename}`;
    uris.push(uri);
    await files.writeText(uri, filename);
    const image = { uri, filename, fileSize: size, extension: null, width: 1, height: 1, playableDuration: null };
    await append({ album: CHOSEN_ALBUM, entry: { node: { type: 'image/jpeg', image } } });
  }
  const holding = (origin_name: string, bytes = size) => ({ files: [{ url: 'stored.jpg', origin_name, size: bytes }] });
  await database.write(
    create(messageSchema, { id: 'sent', message_id: 1, content: holding('sent.jpg') }),
    create(messageSchema, { id: 'recalled', message_id: 2, content: holding('recalled.jpg'), is_recalled: true }),
    create(messageSchema, { id: 'waiting', message_id: 0, content: holding('waiting.jpg') }),
    create(messageSchema, { id: 'other', message_id: 3, content: holding('other.jpg', 7000) }),
  );
  expect([await makeRoom(), await makeRoom()]).toEqual([true, false]);
  expect(await Promise.all(uris.map(uri => files.exists(uri)))).toEqual([false, true, true, true, true]);
});
