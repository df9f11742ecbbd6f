/*
 * Fills a browser's library with photos, stores messages, albums and posts that name some of them,
 * and checks which copies `makeRoom` then deletes. The key of each photo is its file name, and
 * `isLetGo` marks those that must be gone at the end. Each call stops at the first stage that
 * frees anything, so the order of the four calls matters: later ones see what earlier ones have
 * left. The last part reuses that emptied state to reach the request to the map again.
 */
import { expect, test, vi } from 'vitest';
import '@/core/storage/tables/schema';
import { routersRef } from '@/core/navigation/navigation';
import type { AlbumImage } from '@/core/network/answers/albums';
import type { MapPostListAnswer } from '@/core/network/answers/map';
import { mapApi } from '@/core/network/services/registry';
import { noteUploads } from '@/core/network/upload/uploadedAs';
import { downloads } from '@/core/platform/downloads';
import { files } from '@/core/platform/files';
import { append, CHOSEN_ALBUM, libraryFolder } from '@/core/platform/gallery/browserLibrary';
import { sentPictures } from '@/core/platform/gallery/sentPictures';
import { database } from '@/core/storage/database/database';
import { create } from '@/core/storage/database/operations';
import { setUid } from '@/core/storage/signInKeys';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema } from '@/core/storage/tables/messages';
import { eventGroupSchema } from '@/core/storage/tables/posts';
import { findSavedPlaces, rememberCopy } from '@/core/utils/actions/savedCopies';
import { getChatStore } from '@/features/chat/data/store/chatStore';
import { makeRoom } from './makeRoom';

vi.mock(import('@/core/store/store'));

/**
 * Written both into the library's entries and, by default, into the messages. A photo without a
 * noted name is matched by the two together: a message gives `5000/old`, and the entry gives the
 * same.
 */
const size = 5000;
const expired_at = '2090-05-01T09:00:00Z';

test('only what still stands on the server makes room, and not what stands there just for a time', async () => {
  // Size and name count as proof for the person's own messages only, so `oldOfAnother` stays
  // although both agree.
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
    inPost: { storedName: 'inPost', isLetGo: true },
    inPostOfLeftChat: { storedName: 'inPostOfLeftChat' },
    onMap: { storedName: 'onMap', isLetGo: true },
    sentForAYear: { storedName: 'sentForAYear' },
    oldForAYear: {},
    recalled: { storedName: 'recalled' },
    inUnsavedForm: { storedName: 'inUnsavedForm' },
  };
  const uriOf = (filename: string) => `${libraryFolder()}/${CHOSEN_ALBUM}/${filename}`;
  // Without a `storedName` nothing is noted as sent, which leaves size and file name as the way to
  // recognise the photo.
  for (const [filename, photo] of Object.entries(photos)) {
    const uri = uriOf(filename);
    await files.writeText(uri, filename);
    const image = { uri, filename, fileSize: size, extension: null, width: 1, height: 1, playableDuration: null };
    await append({ album: CHOSEN_ALBUM, entry: { node: { type: 'image/jpeg', image } } });
    if ('storedName' in photo) await sentPictures.noteSent(uri, photo.storedName);
  }
  // One name serves as id, address and original name. Passing `{}` for the file drops the default
  // size, so that only the address can match.
  const message = (origin_name: string, file: object = { size }, change: object = {}) => {
    const content = { files: [{ url: origin_name, origin_name, ...file }] };
    return create(messageSchema, { id: origin_name, message_id: 1, creator_id: 'me', content, ...change });
  };
  // `oldOther` yields `7000/oldOther`, which differs from the entry's `5000/oldOther`. `waiting`
  // has the message id 0 and so doesn't count as sent, and files with an expiry date are skipped
  // before either name is noted.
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
  // No group is stored for `leftChat`, so its album and its post below prove nothing about what
  // the server keeps.
  storeAlbum('chat', { url: 'inAlbum' }, { url: 'inAlbumForAYear', expired_at });
  storeAlbum('leftChat', { url: 'inAlbumOfLeftChat' });
  const post = (group_id: string, url: string) =>
    create(eventGroupSchema, { id: url, group_id, content_list: [{ image: { url } }] });
  await database.write(post('chat', 'inPost'), post('leftChat', 'inPostOfLeftChat'));
  const onMap = { id: 'post', files: [{ id: 'file', file_data: { url: 'onMap' } }] };
  // The map is asked only once neither photos nor documents could be removed, which makes `onMap`
  // the gain of the third call.
  vi.spyOn(mapApi, 'fetchMapPostList').mockResolvedValue({ posts: [onMap] } as MapPostListAnswer);
  // Both lie in the download folder, but only the remembered one is known to be a copy. The other
  // must survive.
  const [opened, exported] = ['opened', 'exported'].map(name => `${downloads.folder}/${name}.pdf`) as [string, string];
  await Promise.all([opened, exported].map(place => files.writeText(place, 'text')));
  rememberCopy(opened, 'https://files/opened.pdf');
  const picked = await Promise.all(
    ['sent', 'inUnsavedForm', 'inFormOfMessage'].map(name => files.keep(new Blob(['text']), `${name}.pdf`)),
  );
  // Uploads are matched to the picked files by position. The first and the third count as stored
  // through the message `sent`; nothing stored names the second.
  noteUploads(picked, [{ url: 'sent' }, { url: 'inUnsavedForm' }, { url: 'sent' }]);
  const params = { files: [{ url: picked[2]!.uri }] };
  // An open form still refers to the third file, which therefore has to stay even though its
  // upload is on the server.
  routersRef.current = [{ key: 'form', name: 'form', params }];

  // Photos of messages, albums and posts, then documents, then photos of the map.
  expect([await makeRoom(), await makeRoom(), await makeRoom(), await makeRoom()]).toEqual([true, true, true, false]);
  expect([await files.exists(opened), await files.exists(exported)]).toEqual([false, true]);
  expect(await Promise.all(picked.map(({ uri }) => files.exists(uri)))).toEqual([false, true, true]);
  // It may be on its way to the same place again.
  expect([...findSavedPlaces()]).toEqual([]);
  for (const [filename, photo] of Object.entries(photos)) {
    expect(await files.exists(uriOf(filename)), filename).toBe(!('isLetGo' in photo));
  }

  // A server that never answers isn't waited for.
  vi.mocked(mapApi.fetchMapPostList).mockReturnValue(new Promise(() => {}));
  // Only `setTimeout` is faked. The request can't settle now, so the time limit alone can end the
  // wait.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const made = makeRoom();
  // The database is read before the limit is set. Running the timers any earlier would find none
  // and leave the call hanging.
  await vi.waitUntil(() => vi.getTimerCount() > 0, 20_000);
  vi.runAllTimers();
  expect(await made).toBe(false);
});
