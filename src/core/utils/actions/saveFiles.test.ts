/*
 * Checks saving, opening and sharing of files by downloading from a local HTTP server and then
 * looking at the gallery, the download folder and the cache. The server puts a rising number into
 * its response bodies, so comparing contents shows whether a file was overwritten or fetched anew.
 * Toasts and the loading state are captured in variables that are reset before each test, together
 * with the files, the open modals and the list of downloaded pictures. Much of the saving runs on
 * after the call returns, so the helpers turn its callback into a promise or poll until the result
 * appears.
 */
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { downloads } from '@/core/platform/downloads';
import { files } from '@/core/platform/files';
import { gallery } from '@/core/platform/gallery';
import { permissions } from '@/core/platform/permissions';
import { reachability } from '@/core/platform/reachability';
import { openModals, progressDialogRef, toastRef } from '../feedback';
import { getFileName } from '../files/paths';
import { globalVariable } from '../globalVariable';
import { convertFileUrlToBase64, convertImageUrlToBase64 } from './fileContents';
import {
  onMediaSaved,
  saveFile,
  saveFileAskPermission,
  saveFileAskPermissionStorage,
  saveFiles,
  withLocalCopy,
  type SavedMedia,
} from './saveFiles';
import { saveTicketToFile } from './savePictures';
import { onViewFileAttach } from './viewFiles';

// Keeps the rest of the navigation module and replaces only `navigate`, whose recorded calls the
// attachment test compares.
vi.mock(import('@/core/navigation/navigation'), async original => ({ ...(await original()), navigate: vi.fn() }));

let server: Server;
let host: string;
/** The server holds its responses until this resolves. */
let permission: Promise<void> | undefined;

beforeAll(async () => {
  let version = 0;
  server = createServer(async (request, response) => {
    // While `permission` is undefined this continues at once. Once resolved, the promise no longer
    // holds anything back, so it needs no reset, but a test that never calls its permit function
    // would stall the requests of later tests.
    await permission;
    // Two ways to fail: "missing" answers 404, while "empty" succeeds with a body of no bytes,
    // which only a check of the size can notice.
    if (request.url!.includes('missing')) response.statusCode = 404;
    version += 1;
    response.end(request.url!.includes('empty') ? '' : `version ${version}`);
  });
  // Port 0 lets the system pick a free port, so the address can be read only after listening has
  // begun.
  await new Promise<void>(resolve => void server.listen(0, '127.0.0.1', resolve));
  host = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
});
afterAll(() => void server.close());

const toasts: string[] = [];
let isLoading = false;

beforeEach(async () => {
  await files.clear();
  // Emptied in place, because the saving code reads this same array. A name left over from an
  // earlier test would count as already saved and raise the question.
  globalVariable.imageUrlsDownloaded.length = 0;
  toasts.length = 0;
  toastRef.current = { show: ({ title }) => void toasts.push(title), hide() {} };
  // A flag, not a counter: the last call decides, so `isLoading` is false only if a hide came
  // after the last show.
  progressDialogRef.current = { show: () => void (isLoading = true), hide: () => void (isLoading = false) };
  openModals.setState([], true);
});
afterEach(() => void vi.restoreAllMocks());

/** Saves and waits for the end. */
const save = (url: string, options?: Partial<Parameters<typeof saveFile>[0]>) =>
  new Promise<[string, SavedMedia?]>(resolve => {
    // Resolves only when `onCallBack` is called, so it can't be used where saving ends without a
    // callback, as it does offline. All arguments are kept: a photo reports two, a document one.
    // `options` comes last and may replace the address.
    void saveFile({ url: `${host}/${url}`, onCallBack: (...saved) => resolve(saved), ...options });
  });

const theQuestion = () =>
  vi.waitFor(() => {
    // Before the dialog opens `modal` is undefined, and reading its props throws, which makes
    // `waitFor` try again.
    const [modal] = openModals.getState();
    const { message, buttons } = modal!.props as { message: string; buttons: { text: string; onPress?(): void }[] };
    return { message, press: (text: string) => buttons.find(button => button.text === text)!.onPress?.() };
  });

/**
 * Sorted by character code, where a space comes before a dot: "beach (1).jpg" stands before
 * "beach.jpg" in the expected lists.
 */
const namesInGallery = async () =>
  (await gallery.page({ first: 100, assetType: 'All' })).entries.map(({ node }) => node.image.filename).sort();

/**
 * Polls, because savings started by `saveFiles` aren't awaited and may still be using their
 * temporary files.
 */
const noTemporaryFiles = () => vi.waitFor(async () => expect(await files.list(files.cacheFolder)).toEqual([]));

/** Holds the server's responses until the returned function is called. */
function holdAnswers() {
  // The promise runs its function at once, so `permit` is set by the time it is returned.
  let permit!: () => void;
  permission = new Promise(resolve => (permit = resolve));
  return permit;
}

describe('a photo', () => {
  test('goes into the album, and the pickers are notified', async () => {
    const record = { uri: 'content://42' };
    const takeIn = vi.fn(() => record);
    onMediaSaved(takeIn);
    // The address reported is the one in the handler's record, not the one the gallery gave.
    expect(await save('beach.jpg', { origin_name: 'Strand.jpg' })).toEqual(['content://42', record]);
    // The handler is kept in a module variable and outlives the test, so one that works like the
    // default is put back.
    onMediaSaved(entry => ({ uri: entry.node.image.uri }));

    expect(takeIn.mock.calls).toMatchObject([[{ node: { image: { filename: 'Strand.jpg' } } }]]);
    expect(globalVariable.imageUrlsDownloaded).toEqual([`${host}/beach.jpg`]);
    expect((await gallery.find('Merolin', 'Strand.jpg'))?.node.image.uri).toMatch(/\/Merolin\/Strand\.jpg$/);
    expect(isLoading).toBe(false);
    await noTemporaryFiles();
  });

  test('that is still to be sent is copied from the device', async () => {
    const unsent = `${files.documentFolder}/unsent.jpg`;
    await files.writeText(unsent, 'a beach');
    // The local address replaces the server's and leads to a copy instead of a download. The
    // original must survive, as it has yet to be sent.
    const [saved] = await save('', { url: unsent, origin_name: 'beach.jpg' });
    expect(await files.readText(saved)).toBe('a beach');
    expect(await files.exists(unsent)).toBe(true);
  });

  test('that is there already is saved once more only on request', async () => {
    await save('beach.jpg', { origin_name: 'beach.jpg' });
    // Not awaited here: the promise can't resolve until a button of the question is pressed.
    const second = save('beach.jpg', { origin_name: 'beach.jpg' });
    const { message, press } = await theQuestion();
    expect(message).toBe('This file already exists');
    expect(await namesInGallery()).toEqual(['beach.jpg']);
    press('Save with a Different Name');
    // For a picture the answer only starts the same saving again with the same name. The number is
    // added further down, not chosen by `saveFile`.
    expect((await second)[0]).toMatch(/beach \(1\)\.jpg$/);
    expect(await namesInGallery()).toEqual(['beach (1).jpg', 'beach.jpg']);
  });

  test('whose name has a path traversal stays in the album', async () => {
    // Decoded, this reads "../../../databases/x.jpg", of which only the last part may remain.
    const [uri] = await save('beach.jpg', { origin_name: '%2e%2e/..%2F..%2Fdatabases/x.jpg' });
    expect(uri).toMatch(/\/Gallery\/Merolin\/x\.jpg$/);
  });

  test.each(['missing.jpg', 'empty.mp4'])('%s: an error is shown, and no file is left', async name => {
    expect(await save(name)).toEqual(['', undefined]);
    expect(toasts).toEqual(['Media data could not be retrieved!']);
    expect(await namesInGallery()).toEqual([]);
    await noTemporaryFiles();
  });

  test('of several, those that are there are skipped, and three come at a time', async () => {
    await save('7.jpg', { origin_name: '7.jpg' });
    // Held back only after the first photo is saved, which would otherwise never finish.
    const permit = holdAnswers();
    const download = vi.spyOn(files, 'download');
    const begun = vi.spyOn(progressDialogRef.current!, 'hide');
    const names = Array.from({ length: 10 }, (_, i) => `${i}.jpg`);
    await saveFiles(names.map(name => ({ url: `${host}/${name}`, origin_name: name })));
    // Each `saveFile` hides the loading display once it has started or skipped its file. Ten calls
    // therefore mean that all are decided: 7.jpg is skipped, and of the other nine, three download
    // while six wait their turn.
    await vi.waitFor(() => expect(begun).toHaveBeenCalledTimes(10));
    expect(download).toHaveBeenCalledTimes(3);
    permit();
    // An exact match also shows that 7.jpg got no second, numbered copy.
    await vi.waitFor(async () => expect(await namesInGallery()).toEqual(names));
    expect(openModals.getState()).toEqual([]);
    await noTemporaryFiles();
  });

  test.each([
    ['without a name', undefined, 'camera_2024_03_05_1407'],
    ['of the same name', 'IMG_1.jpg', 'IMG_1'],
  ])('%s is not skipped because another is there', async (_, origin_name, stem) => {
    const url = 'camera_2024_03_05_1407_';
    await save(`${url}a.jpg`, { origin_name });
    // Both addresses lead to the same file name. "a" is skipped because its address has a known
    // copy, whereas "b" must be saved under a number. Skipping by name would lose it.
    await saveFiles(['a', 'b'].map(end => ({ url: `${host}/${url}${end}.jpg`, origin_name })));
    await vi.waitFor(async () => expect(await namesInGallery()).toEqual([`${stem} (1).jpg`, `${stem}.jpg`]));
    await noTemporaryFiles();
  });
});

describe('a document', () => {
  test('is never replaced by another of the same name', async () => {
    const [first] = await save('a1b2.pdf', { origin_name: 'plan%20A.pdf' });
    expect(first).toBe(`${downloads.folder}/Merolin/plan A.pdf`);
    const before = await files.readText(first);

    // The first name decodes to "plan A.pdf" too, so the question comes up although the addresses
    // differ.
    const second = save('c3d4.pdf', { origin_name: 'plan A.pdf' });
    (await theQuestion()).press('Save with a Different Name');
    const [other] = await second;
    expect(other).toBe(`${downloads.folder}/Merolin/plan A (1).pdf`);
    expect(await files.readText(first)).toBe(before);
    expect(await files.readText(other)).not.toBe(before);
  });

  test('saved at the same moment as others of its name gets a place of its own', async () => {
    const permit = holdAnswers();
    // With no file ever reported as existing, only the paths reserved by running downloads can
    // keep the three apart.
    vi.spyOn(downloads, 'exists').mockResolvedValue(false);
    const saving = ['a', 'b', 'c'].map(name =>
      save(`${name}.pdf`, { origin_name: 'plan.pdf', needCheckNetWork: false }),
    );
    // A question about "(2)" means that the third document has found "(1)" taken. If the responses
    // came earlier, a finished download would give up its reservation and its path could be handed
    // out again.
    await vi.waitFor(() => expect(downloads.exists).toHaveBeenCalledWith(expect.stringContaining('(2)')));
    permit();
    const paths = (await Promise.all(saving)).map(([path]) => path);
    expect(paths.map(getFileName).sort()).toEqual(['plan (1).pdf', 'plan (2).pdf', 'plan.pdf']);
    expect(new Set(await Promise.all(paths.map(files.readText))).size).toBe(3);
  });

  test('whose name has a path traversal stays in the folder', async () => {
    // The encoded backslash must count as a separator as well as the slash.
    const saved = await save('a.pdf', { origin_name: '..%2F..%5C../databases/VemoChat.db' });
    expect(saved).toEqual([`${downloads.folder}/Merolin/VemoChat.db`]);
  });

  test('that can’t be downloaded gives an empty result and no message', async () => {
    expect(await save('missing.pdf')).toEqual(['']);
    // A lone percent sign is not a valid escape sequence, yet the document must still be saved,
    // with the sign replaced.
    expect(await save('x.pdf', { origin_name: '100%.pdf' })).toEqual([`${downloads.folder}/Merolin/100_.pdf`]);
    expect([toasts, isLoading]).toEqual([[], false]);
  });
});

test('without a network nothing begins', async () => {
  vi.spyOn(reachability, 'check').mockResolvedValue({ isConnected: false, isInternetReachable: false });
  const onCallBack = vi.fn();
  // Awaited directly, since no callback comes. The loading display that this call showed must be
  // gone afterwards.
  await saveFile({ url: `${host}/beach.jpg`, onCallBack });
  await saveFiles([{ url: `${host}/beach.jpg` }]);
  expect([onCallBack.mock.calls, await namesInGallery(), isLoading]).toEqual([[], [], false]);
});

test('an address is needed, but not a person’s name for the file', async () => {
  const onCallBack = vi.fn();
  await saveFileAskPermission('', onCallBack);
  expect(onCallBack).not.toHaveBeenCalled();
  // Unlike the function above, this one passes the empty address on to `saveFile`, which reports
  // an empty result.
  await saveFileAskPermissionStorage('', onCallBack);
  expect(onCallBack).toHaveBeenCalledExactlyOnceWith('');
  const saved = new Promise(resolve => void saveFileAskPermission(`${host}/song.mp3`, resolve, ''));
  expect(await saved).toBe(`${downloads.folder}/Merolin/song.mp3.mp3`);
});

test('whoever refuses the camera can save and open files', async () => {
  // One blocked permission outweighs the granted ones when results are combined. If either path
  // asked for the camera, an alert would open and its promise would never resolve.
  vi.spyOn(permissions, 'requestAll').mockImplementation(async wanted =>
    Object.fromEntries(wanted.map(permission => [permission, permission === 'CAMERA' ? 'blocked' : 'granted'])),
  );
  const saved = new Promise(resolve => void saveFileAskPermission(`${host}/a.pdf`, resolve, 'saved.pdf'));
  expect(await saved).toBe(`${downloads.folder}/Merolin/saved.pdf`);
  const file = { url: `${host}/b.pdf`, origin_name: 'opened.pdf', size: 1 };
  const opened = new Promise(resolve => void withLocalCopy(file, resolve));
  expect(await opened).toBe(`${downloads.folder}/Merolin/opened.pdf`);
  expect(openModals.getState()).toEqual([]);
});

test('a ticket is named by its shortened title and the time', async () => {
  const done = vi.fn();
  await saveTicketToFile(btoa('png'), 'Concert: thirty characters long', undefined, undefined, done);
  expect(done).toHaveBeenCalledExactlyOnceWith(undefined);
  // The colon is dropped and the title cut to 22 characters and three dots, followed by eight
  // digits for the date and four for the time.
  expect(await namesInGallery()).toEqual([expect.stringMatching(/^Concert thirty charact\.\.\._\d{8}_\d{4}\.png$/)]);
  await noTemporaryFiles();

  vi.spyOn(gallery, 'save').mockRejectedValue(new Error('full'));
  await saveTicketToFile(btoa('png'), 'Concert', undefined, 'No room for the ticket', done);
  // The callback gets the error itself, while the toast shows the text passed in by the caller.
  expect(done).toHaveBeenLastCalledWith(new Error('full'));
  expect([toasts, isLoading]).toEqual([['No room for the ticket'], false]);
});

test('files become data addresses for the share sheet', async () => {
  // "dmVyc2lvb" is how "version" begins in Base64. The number after it depends on the earlier
  // requests, so it is left out.
  expect(await convertImageUrlToBase64(`${host}/a.jpg`)).toMatch(/^data:image\/png;base64,dmVyc2lvb/);
  expect(await convertFileUrlToBase64(`${host}/a.PDF`)).toMatch(/^data:application\/pdf;base64,dmVyc2lvb/);
  await expect(convertFileUrlToBase64(`${host}/a.zip`)).rejects.toThrow('Unsupported file type');
  await expect(convertImageUrlToBase64(`${host}/missing.jpg`)).rejects.toThrow();
  await noTemporaryFiles();
});

test('an attachment opens where its kind is shown', async () => {
  const photo = { uri: 'https://host/a.jpg' };
  const cropped = { uri: 'https://host/b.jpg', cropUri: 'file:///b.jpg' };
  const plan = { uri: 'https://host/plan.pdf', url: 'https://host/plan.pdf', name: 'Plan' };
  await onViewFileAttach(cropped, [photo, plan, cropped]);
  // A photo that isn't in the list opens nothing, hence two calls for three attachments.
  await onViewFileAttach(photo, [cropped]);
  await onViewFileAttach(plan, [plan]);
  // The index counts pictures only: `cropped` is third in the list but second once the document is
  // left out. Its cropped version is the one shown.
  expect(vi.mocked(navigate).mock.calls).toEqual([
    [ScreenConstant.MY_PREVIEWER_IMAGE, { images: ['https://host/a.jpg', 'file:///b.jpg'], index: 1 }],
    [ScreenConstant.WEBVIEW, { title: 'Plan', url: 'https://host/plan.pdf', isShowDownload: true }],
  ]);
});

test('a document is opened from its own copy, never from another file of that name or from outside the folder', async () => {
  const open = (name: string, origin_name = 'report.pdf') =>
    new Promise<string>(resolve => void withLocalCopy({ url: `${host}/${name}`, origin_name }, resolve));
  const folder = `${downloads.folder}/Merolin`;
  // Written directly, so no address is linked to it: the name is taken, but it is nobody's copy.
  await files.writeText(`${folder}/report.pdf`, 'somebody else’s');

  const copy = await open('a.pdf', '../../report.pdf');
  const corrected = await open('b.pdf');
  const video = await open('c.mp4', 'report.mp4');
  expect([copy, corrected]).toEqual([`${folder}/report (1).pdf`, `${folder}/report (2).pdf`]);
  expect(new Set(await Promise.all([copy, corrected, video].map(files.readText))).size).toBe(3);
  expect(await files.readText(`${folder}/report.pdf`)).toBe('somebody else’s');

  const download = vi.spyOn(files, 'download');
  // Copies are found by address alone. The video is requested here under the default name
  // "report.pdf" and still leads to its own file.
  expect([await open('a.pdf'), await open('b.pdf'), await open('c.mp4')]).toEqual([copy, corrected, video]);
  expect(download).not.toHaveBeenCalled();
  // An empty document counts as downloaded, whereas an empty photo is an error.
  expect(await files.readText(await open('empty.txt', 'empty.txt'))).toBe('');

  await files.remove(copy);
  // Another document now occupies the path where the copy of a.pdf was. The old link must not lead
  // to it, so a.pdf is downloaded again, and as the plain name, (1) and (2) are taken, it becomes
  // (3).
  await save('d.pdf', { origin_name: 'report (1).pdf' });
  expect(await open('a.pdf')).toBe(`${folder}/report (3).pdf`);
});
