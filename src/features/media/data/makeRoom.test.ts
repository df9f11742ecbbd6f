import { expect, test, vi } from 'vitest';
import '@/core/storage/tables/schema';
import type { AlbumImage } from '@/core/network/answers/albums';
import { files } from '@/core/platform/files';
import { append, CHOSEN_ALBUM, libraryFolder } from '@/core/platform/gallery/browserLibrary';
import { sentPictures } from '@/core/platform/gallery/sentPictures';
import { database } from '@/core/storage/database/database';
import { create } from '@/core/storage/database/operations';
import { setUid } from '@/core/storage/signInKeys';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema } from '@/core/storage/tables/messages';
import { getChatStore } from '@/features/chat/data/store/chatStore';
import { makeRoom } from './makeRoom';

vi.mock(import('@/core/store/store'));

const size = 5000;
const expired_at = '2090-05-01T09:00:00Z';

test('only photos make room that still stand in a message or an album, and not just for a time', async () => {
  setUid('me');
  const photos = {
    // Sent by an older app, which has noted no name.
    old: { isLetGo: true },
    oldRecalled: {},
    oldOther: {},
    oldOfAnother: {},
    waiting: {},
    unsent: {},
    sent: { storedName: 'sent', isLetGo: true },
    inAlbum: { storedName: 'inAlbum', isLetGo: true },
    inAlbumOfLeftChat: { storedName: 'inAlbumOfLeftChat' },
    inAlbumForAYear: { storedName: 'inAlbumForAYear' },
    sentForAYear: { storedName: 'sentForAYear' },
    oldForAYear: {},
    recalled: { storedName: 'recalled' },
    inUnsavedForm: { storedName: 'inUnsavedForm' },
  };
  const uriOf = (filename: string) => `${libraryFolder()}/${CHOSEN_ALBUM}/${filename}`;
  for (const [filename, photo] of Object.entries(photos)) {
    const uri = uriOf(filename);
    await files.writeText(uri, filename);
    const image = { uri, filename, fileSize: size, extension: null, width: 1, height: 1, playableDuration: null };
    await append({ album: CHOSEN_ALBUM, entry: { node: { type: 'image/jpeg', image } } });
    if ('storedName' in photo) await sentPictures.noteSent(uri, photo.storedName);
  }
  const message = (origin_name: string, file: object = { size }, change: object = {}) => {
    const content = { files: [{ url: origin_name, origin_name, ...file }] };
    return create(messageSchema, { id: origin_name, message_id: 1, creator_id: 'me', content, ...change });
  };
  await database.write(
    create(groupSchema, { id: 'chat' }),
    message('old'),
    message('oldRecalled', { size }, { is_recalled: true }),
    message('oldOther', { size: 7000 }),
    message('oldOfAnother', { size }, { creator_id: 'other' }),
    message('waiting', { size }, { message_id: 0 }),
    message('sentForAYear', { expired_at }),
    message('oldForAYear', { size, expired_at }),
    // Not every back-end tells a size.
    message('sent', {}),
    message('withoutAddress', { url: '' }),
    message('recalled', {}, { is_recalled: true, content: {} }),
  );
  const storeAlbum = (group_id: string, ...images: AlbumImage[]) =>
    getChatStore().createOrUpdateAlbums(group_id, [{ id: group_id, group_id, images }]);
  storeAlbum('chat', { url: 'inAlbum' }, { url: 'inAlbumForAYear', expired_at });
  storeAlbum('leftChat', { url: 'inAlbumOfLeftChat' });

  expect([await makeRoom(), await makeRoom()]).toEqual([true, false]);
  for (const [filename, photo] of Object.entries(photos)) {
    expect(await files.exists(uriOf(filename)), filename).toBe(!('isLetGo' in photo));
  }
});
