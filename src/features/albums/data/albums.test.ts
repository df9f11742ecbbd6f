import { beforeAll, expect, test, vi } from 'vitest';
import { holdAnswer, setUpPicnic } from '@tests/helpers/picnic';

const picnic = setUpPicnic({ plain: true });
let { ann, group } = picnic;
beforeAll(() => void ({ ann, group } = picnic));

const stored = (id: string) => ann.app.getChatStore().getAlbum(group, id);
const jobsOf = (id: string) => ann.app.getChatStore().uploadAlbums.byGroupId[group]?.[id]?.allIds ?? [];
const placeholders = () => ann.app.databaseChatStore.getMessage(group).fetch();

async function create(name: string) {
  let id = '';
  await ann.app.createAlbum({ group_id: group, name }, false, created => (id = created));
  return id;
}

/** A job that stays paused, with its placeholder in the chat. */
async function pausedJob(albumId: string) {
  const job = { id: ann.app.uuid(), groupId: group, albumId, files: [{ url: 'file:///missing.jpg' }] };
  await ann.app.submitUploadAlbums(job);
  ann.app.stopAlbumJob(job);
  return job.id;
}

test('a slow list of albums undoes nothing that was done since it was asked for', async () => {
  const [renamed, deleted] = [await create('Lake'), await create('Hills')];
  const list = holdAnswer(ann.app.chatApi, 'getAlbums');
  const fetching = ann.app.fetchAlbums({ group_id: group });
  await list.isAnswered;
  const created = await create('Beach');
  const job = await pausedJob(created);
  await ann.app.updateAlbum(group, { album_id: renamed, name: 'The lake' });
  await ann.app.deleteAlbum(group, deleted);
  list.release();
  await fetching;

  expect([renamed, deleted, created].map(id => stored(id)?.name)).toEqual(['The lake', undefined, 'Beach']);
  expect(jobsOf(created)).toEqual([job]);
});

test('an album is in the chat where it was made and renamed, whatever the answers say of that', async () => {
  const album = { id: 'lake', name: 'Lake' };
  vi.spyOn(ann.app.chatApi, 'createAlbum').mockResolvedValueOnce({ album });
  await create('Lake');
  expect(stored('lake')).toMatchObject({ ...album, group_id: group });
  vi.spyOn(ann.app.chatApi, 'updateAlbum').mockResolvedValueOnce({ album: { ...album, group_id: 'another' } });
  await ann.app.updateAlbum(group, { album_id: 'lake', name: 'Lake' });
  expect(stored('lake')).toMatchObject({ ...album, group_id: group });
});

test.each([
  ['the list no longer has it', () => ann.app.fetchAlbums({ group_id: group })],
  [
    'its pictures are not found',
    async (album_id: string) => {
      let removal: Promise<void> | undefined;
      const onNotFound = () => void (removal = ann.app.deleteAlbumInStore(group, album_id));
      const isDone = await ann.app.fetchAlbumDetail(group, { album_id }, { onNotFound });
      expect(isDone, 'another try would not help').toBe(true);
      await removal;
    },
  ],
])('an album that was deleted elsewhere goes with its upload and placeholder when %s', async (_, learn) => {
  const album_id = await create('Lake');
  await pausedJob(album_id);
  expect(await placeholders()).toHaveLength(1);
  await ann.app.chatApi.deleteAlbum({ album_id });

  await learn(album_id);
  expect([stored(album_id), jobsOf(album_id), await placeholders()]).toEqual([undefined, [], []]);
});

test('an equal list of pictures is not rendered again, and a slow one does not bring a deleted one back', async () => {
  const album_id = await create('Lake');
  await ann.app.chatApi.addImagesToAlbum({ album_id, images: [{ url: 'a.jpg' }, { url: 'b.jpg' }] });
  await ann.app.fetchAlbumDetail(group, { album_id });
  const images = stored(album_id)!.images!;
  await ann.app.fetchAlbumDetail(group, { album_id });
  expect(stored(album_id)!.images).toBe(images);
  const [gone, kept] = images;

  const pictures = holdAnswer(ann.app.chatApi, 'getImagesFromAlbum');
  const fetching = ann.app.fetchAlbumDetail(group, { album_id });
  await pictures.isAnswered;
  await ann.app.deleteImagesInAlbum(group, { album_id, image_ids: [gone!.id!] });
  pictures.release();
  await fetching;
  expect(stored(album_id)?.images).toEqual([kept]);
});
