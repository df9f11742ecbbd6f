/*
 * Runs whole album uploads through the app of `ann` against a test server whose request log can be
 * read. Each test gets an album of its own, submits an upload and often holds an answer, cancels,
 * restarts or goes offline at a chosen moment. It then compares three views of the outcome: the
 * upload's entry in the store, the messages of the chat, and how many requests for uploading or
 * adding reached the server. Starting an upload resolves long before it is finished, so the tests
 * wait for a visible result before they check.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { holdAnswer, setUpPicnic } from '@tests/helpers/picnic';
import type { UploadAlbum } from '../store/chatStoreState';

const picnic = setUpPicnic();
/**
 * Destructuring copies the values of this moment, so `beforeAll` assigns the variables again from
 * what `picnic` holds by then.
 */
let { server, ann, group } = picnic;
let album: string;
beforeAll(() => void ({ server, ann, group } = picnic));
beforeEach(async () => {
  album = (await ann.app.chatApi.createAlbum({ group_id: group, name: 'Lake' })).album.id;
});

const messages = () => ann.app.databaseChatStore.getMessage(group).fetch();
/**
 * Searches under the current `album`, not the upload's own `albumId`, so a test that changes one
 * must change the other.
 */
const entryOf = ({ id }: UploadAlbum) => ann.app.getChatStore().uploadAlbums.byGroupId[group]?.[album]?.byId[id];
const uploads = () => server.backend.log.list().filter(call => call.path === 'upload').length;
const adding = () => server.backend.log.list().filter(call => call.path === 'album/add-images').length;

let pictures = 0;
/** Every picture is different, because the album rejects duplicates. */
async function uploadOf(count: number): Promise<UploadAlbum> {
  const files = await Promise.all(
    Array.from({ length: count }, async () => {
      // The number is raised and used before the callback first awaits, so callbacks that run
      // together still get different numbers.
      pictures += 1;
      const svg = `<svg xmlns="http://www.w3.org/2000/svg"><!-- ${pictures} --></svg>`;
      const { uri, name } = await ann.app.files.keep(new Blob([svg]), `${pictures}.svg`);
      return ann.app.FileDataModel.generateFileDataFromSelectedFile({ uri, name });
    }),
  );
  // Has no `messageId`: submitting writes the placeholder message and sets its id on this same
  // object, which later steps can then read.
  return { id: ann.app.uuid(), groupId: group, albumId: album, name: 'Lake', files } as unknown as UploadAlbum;
}

/** Submits the upload and resolves when it has succeeded. */
const finished = (upload: UploadAlbum) =>
  new Promise((onSuccess, onFailure) => void ann.app.submitUploadAlbums(upload, undefined, { onSuccess, onFailure }));

test('photos go into the album one after the other, the first picked first, and then a message is posted', async () => {
  const upload = await uploadOf(3);
  const progress: number[] = [];
  const begun = vi.fn();
  const onProgress = (news: { progress: number }) => progress.push(news.progress);
  ann.app.myEmitter.addListener('UPLOAD_STATUS_PROGRESS', onProgress).addListener('UPLOAD_ALBUM_ID', begun);
  await finished(upload);
  ann.app.myEmitter.off('UPLOAD_STATUS_PROGRESS', onProgress);

  // The first report counts the files that need no upload, here 0; then each stored file adds 1.
  expect(progress).toEqual([0, 1, 2, 3]);
  expect(begun).toHaveBeenCalledExactlyOnceWith({ groupId: group, albumId: album, id: upload.id });
  // Success is reported before the message is sent, so the message needs a wait of its own.
  await vi.waitUntil(async () => (await messages()).some(({ message_id }) => message_id > 0));
  expect(entryOf(upload)).toBeUndefined();
  const held = ann.app.getChatStore().getAlbum(group, album)!;
  // The upload gives earlier picks later times: with three files, now plus 3, 2 and 1
  // milliseconds. Newest first is therefore the order of picking.
  expect(held.images!.map(({ origin_name }) => origin_name)).toEqual(upload.files!.map(file => file.origin_name));
  const [message, ...others] = await messages();
  expect(others).toEqual([]);
  expect(message).toMatchObject({ type: 'ALBUM', content: { data: { id: album, name: 'Lake', total_images: 3 } } });
  expect(JSON.stringify(message)).not.toContain('file:');
});

test('an interrupted upload posts nothing, and continues where it stopped', async () => {
  const upload = await uploadOf(3);
  const onProgress = ({ progress }: { progress: number }) => {
    // The first file's record is saved before progress 1 is reported, so cancelling here loses
    // nothing. The loop stops before the second file.
    if (progress === 1) ann.app.cancelUpload(upload.id);
  };
  ann.app.myEmitter.addListener('UPLOAD_STATUS_PROGRESS', onProgress);
  await ann.app.submitUploadAlbums(upload);
  await vi.waitUntil(() => ann.app.UploadStatusStore.getUploadProgress(upload.id) === 1);
  await ann.written();
  ann.app.myEmitter.off('UPLOAD_STATUS_PROGRESS', onProgress);
  expect(adding()).toBe(0);

  // Clears the log so that only the continuation is counted: three files less the one already
  // stored makes two uploads.
  server.backend.log.reset();
  await finished(entryOf(upload)!);
  expect(uploads()).toBe(2);
  await vi.waitUntil(async () => (await messages()).every(({ message_id }) => message_id > 0));
});

test('it survives the end of the app, and a second start of the same upload doubles nothing', async () => {
  const upload = await uploadOf(4);
  const { isAnswered } = holdAnswer(ann.app.uploadApi, 'uploadFiles');
  await ann.app.submitUploadAlbums(upload);
  await isAnswered;
  const entry = entryOf(upload)!;
  await ann.restart();
  // Both starts carry the same `messageId`, so they share one placeholder. The newer attempt
  // cancels the older, or waits for it if that one is already adding the photos.
  await Promise.all([ann.app.submitUploadAlbums(entry), ann.app.submitUploadAlbums(entry)]);
  await vi.waitUntil(async () => (await messages()).some(({ message_id }) => message_id > 0));
  const { album_list } = await ann.app.chatApi.getAlbums({ group_id: group });
  expect(album_list!.find(({ id }) => id === album)!.total_images).toBe(4);
  expect(await messages()).toHaveLength(1);
});

// The second row also sets the outer `album` to "gone", after `uploadOf` has read it, so that
// `entryOf` looks where the upload is kept.
test.each([
  ['nothing is left to add', async () => ({ ...(await uploadOf(0)), files: [] }), 'onSuccess'],
  ['the album is gone', async () => ({ ...(await uploadOf(1)), albumId: (album = 'gone') }), undefined],
] as const)('when %s, the chat keeps no message that waits for ever', async (_, make, called) => {
  const upload = await make();
  const callbacks = { onSuccess: vi.fn(), onFailure: vi.fn() };
  await ann.app.submitUploadAlbums(upload, undefined, callbacks);
  await vi.waitUntil(async () => !entryOf(upload) && (await messages()).length === 0);
  expect(callbacks.onSuccess).toHaveBeenCalledTimes(called ? 1 : 0);
});

test.each([
  ['the answer that they are in the album is lost', () => {}],
  ['the app is closed just then', () => ann.restart()],
])('the chat hears of the photos once, though %s', async (_, interrupt) => {
  const upload = await uploadOf(2);
  // The upload saves `isAdding` before this request. The retry then finds no file lacking, and
  // takes that mark as proof that the photos are in but the chat hasn't been told.
  server.turnOn({ name: 'lost_answer', path: 'album/add-images', times: 1 });
  await ann.app.submitUploadAlbums(upload);
  await vi.waitUntil(() => entryOf(upload)?.state === 'FAILED');
  await interrupt();
  ann.goOffline();
  await ann.goOnline();
  await vi.waitUntil(async () => !entryOf(upload) && (await messages()).every(({ message_id }) => message_id > 0));
  // The message may have been sent a second time, and a pull before that brings those of earlier tests.
  const told = (await messages()).filter(({ content }) => (content.data as { id?: string }).id === album);
  expect(told).toMatchObject([{ type: 'ALBUM', content: { data: { total_images: 2 } } }]);
  // One request to add, although there were two attempts: the second only fetches the album and
  // announces it.
  expect([adding(), ann.app.getChatStore().getAlbum(group, album)?.images?.length]).toEqual([1, 2]);
});

test('an upload that is cancelled midway does not come back', async () => {
  const upload = await uploadOf(2);
  const { isAnswered, release } = holdAnswer(ann.app.uploadApi, 'uploadFiles');
  await ann.app.submitUploadAlbums(upload);
  await isAnswered;
  const onDone = vi.fn();
  await ann.app.recallMessage(group, upload.messageId!, onDone);
  expect(onDone).toHaveBeenCalledOnce();
  release();
  // Waits until the released file has been dealt with; checking earlier could miss a late write
  // that brings the upload back.
  await vi.waitUntil(() => ann.app.FileStore.progressUploadFileChat.size === 0);
  await ann.written();
  expect([entryOf(upload), await messages(), uploads(), adding()]).toEqual([undefined, [], 1, 0]);
});

test.each([
  ['goes on undisturbed', false],
  ['starts again by itself if the break has cost it a file', true],
])('an upload that is running when the connection comes back %s', async (_, losesFile) => {
  const upload = await uploadOf(3);
  const check = holdAnswer(ann.app.chatApi, 'checkDuplicatePhotos');
  // An empty result counts as a failed file, but the loop goes on with the other two.
  if (losesFile) vi.spyOn(ann.app.FileStore, 'handleUploadFileChat').mockResolvedValueOnce({});
  await ann.app.submitUploadAlbums(upload);
  await check.isAnswered;
  await ann.app.resumeUploadAlbum(entryOf(upload)!);
  check.release();

  await vi.waitUntil(async () => (await messages()).some(({ message_id }) => message_id > 0));
  const checks = server.backend.log.list().filter(call => call.path === 'album/check-duplicate-photos');
  // With the lost file, the first attempt uploads two and the second the remaining one, so the
  // total is three either way. Only the number of duplicate checks shows that there was a second
  // attempt.
  expect([uploads(), checks.length]).toEqual([3, losesFile ? 2 : 1]);
});

test('a file of the device that only the response names is not uploaded', async () => {
  const [upload, other] = [await uploadOf(1), await uploadOf(1)];
  const medias = [...upload.files!, ...other.files!] as { url: string }[];
  // The answer names a local file that wasn't picked for this upload. It must be dropped, which
  // leaves one upload instead of two.
  vi.spyOn(ann.app.chatApi, 'checkDuplicatePhotos').mockResolvedValueOnce({ medias });
  await finished(upload);
  expect(uploads()).toBe(1);
  await vi.waitUntil(async () => (await messages()).every(({ message_id }) => message_id > 0));
});

test('a stopped upload sends no further file and adds nothing', async () => {
  const upload = await uploadOf(3);
  const first = holdAnswer(ann.app.FileStore, 'handleUploadFileChat');
  await ann.app.submitUploadAlbums(upload);
  await first.isAnswered;
  ann.app.stopAlbumJob(upload);
  first.release();
  // The file that was under way is still saved after the stop, because no newer attempt has taken
  // over; a retry needn't send it again. The progress stays at 0, since only the current attempt
  // reports it.
  await vi.waitUntil(() => !entryOf(upload)?.files?.[0]?.url?.startsWith('file:'));
  expect(ann.app.UploadStatusStore.getUploadProgress(upload.id)).toBe(0);
  expect([entryOf(upload)?.state, uploads(), adding()]).toEqual(['FAILED', 1, 0]);
  // A failed job stays in the store for a retry, so it is removed here.
  await ann.app.removeAlbumJobs(group, album);
});

test('a job of 10,000 files outlasts a restart, and one more uploaded file rewrites little of it', async () => {
  const files = Array.from({ length: 10_000 }, (_, i) => ({ id: `${i}`, url: `file:///pictures/${i}.jpg` }));
  const job: UploadAlbum = { id: ann.app.uuid(), groupId: group, albumId: album, state: 'FAILED', files };
  ann.app.getChatStore().createOrUpdateUploadAlbums(group, [job]);
  const saving = vi.spyOn(ann.app.openKeyValueStore('Chat-Store'), 'set');
  ann.app.getChatStore().replaceUploadFile(job, 5000, { id: '5000', url: 'done.jpg' });
  // Replacing one file must write less than a tenth of what the whole list takes as JSON.
  expect(saving.mock.calls.join().length).toBeLessThan(JSON.stringify(files).length / 10);

  // Makes the duplicate check fail, so that an attempt after the restart can't get as far as
  // changing the files.
  server.backend.switches.set({ name: 'refused', value: 500, path: 'album/check-duplicate-photos' });
  await ann.restart();
  expect(entryOf(job)?.files).toEqual(files.with(5000, { id: '5000', url: 'done.jpg' }));

  const savedFiles = () =>
    ann.app
      .openKeyValueStore('Chat-Store')
      .keys()
      .filter(key => key.startsWith(`list/${job.id}/`));
  // 10,000 files under 100 keys: about 100 files are rewritten when one changes.
  expect(savedFiles()).toHaveLength(100);
  await ann.app.removeAlbumJobs(group, album);
  expect(savedFiles()).toEqual([]);
});
