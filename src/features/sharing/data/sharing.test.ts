import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { files } from '@/core/platform/files';
import { shareSheet } from '@/core/platform/shareSheet';
import { setUid } from '@/core/storage/signInKeys';
import { hideLoading, progressDialogRef, toastRef } from '@/core/utils/feedback';
import { getFileUrl, getPhotoUrl, getVideoUrl } from '@/core/utils/files/mediaUrls';
import { FileStore } from '@/features/chat/data/sending/fileStore';
import { submitMessage } from '@/features/chat/data/sending/sendMessage';
import { screenStart } from '../functions/screenStart';
import { getPostFiles, type SharedMessage } from '../functions/sharedCopies';
import { shareTo } from './shareRun';
import { shareToOtherApp } from './shareToOtherApp';

vi.mock(import('@/features/chat/data/sending/sendMessage'), () => ({ submitMessage: vi.fn(async () => {}) }));

const NOW = Date.UTC(2030, 0, 10);
const [chat, memo] = [{ id: 'chat' }, { id: 'memo', group_type: 'MYSELF_FOLDER' }];
const photos = [{ url: 'a.jpg' }];
const contact = { name: 'Ann' };

let toasts: string[];
beforeEach(() => {
  setUid('me');
  toasts = [];
  toastRef.current = { show: ({ title }) => void toasts.push(title), hide() {} };
  vi.useFakeTimers({ now: NOW, toFake: ['Date'] });
  vi.mocked(submitMessage).mockClear();
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

async function share(message: SharedMessage, text?: string, targets = [chat, memo]) {
  await shareTo(targets, { message, text }, () => {});
  return vi.mocked(submitMessage).mock.calls.map(([copy]) => copy);
}

test.each([
  ['TEXT', {}, 'EXTEND_MESSAGE', { message: 'Hello' }],
  ['MEDIA', { files: photos }, 'EXTEND_MESSAGE', { files: photos }],
  ['DOCUMENT', { files: photos }, 'EXTEND_MESSAGE', { files: photos }],
  [
    'EXTEND_MESSAGE',
    { title: 'List', files: photos },
    'EXTEND_MESSAGE',
    { title: 'List', message: 'Hello', files: photos },
  ],
  ['CONTACT_MESSAGE', { contact }, 'CONTACT_MESSAGE', { contact }],
])('a copy of %s keeps its type in a chat', async (type, content, typeInMemo, copied) => {
  expect(await share({ type, content }, 'Hello')).toMatchObject([
    { group_id: 'chat', creator_id: 'me', type, content: copied },
    { group_id: 'memo', type: typeInMemo, content: copied },
  ]);
  expect(toasts).toEqual([]);
});

test.each<[string, string | undefined, string, number]>([
  ['EXTEND_MESSAGE', 'DEFAULT', 'FRIEND', 0],
  ['EXTEND_MESSAGE', 'INDEX', 'INDEX', 1],
  ['EXTEND_MESSAGE', undefined, 'FRIEND', 1],
  ['TEXT', 'DEFAULT', 'DEFAULT', 1],
])('the whole screen for %s that opens from the tab %s shows %s', (type, previousSelectedTabId, tabId, picked) => {
  const start = screenStart({ message: { type }, previousSelectedTabId, previousSelectedItems: [chat] });
  expect([start.tabId, start.selection?.length ?? 0]).toEqual([tabId, picked]);
});

test.each([
  ['that lies ahead is kept', new Date(NOW + 1000), new Date(NOW + 1000)],
  ['that is over is dropped', new Date(NOW - 1000), undefined],
])('a send time %s', async (_, schedule_at, copied) => {
  const [copy] = await share({ type: 'TEXT', schedule_at }, 'Hello', [chat]);
  expect(copy?.schedule_at).toEqual(copied);
});

test('a message with nothing to copy fails the run', async () => {
  expect(await share({ type: 'TEXT', content: {} })).toEqual([]);
  expect(toasts).toEqual(['Failed to share the message.']);
});

test("another app's files are uploaded once for all targets, and one that fails is left to each message", async () => {
  const upload = vi.spyOn(FileStore, 'handleUploadFileChat');
  upload.mockResolvedValueOnce({ url: 'stored.jpg' }).mockResolvedValueOnce({});
  const copies = await share({
    type: 'MEDIA',
    content: { files: [{ url: 'file:///a.jpg' }, { url: 'file:///b.jpg' }] },
  });
  const copied = { content: { files: [{ url: 'stored.jpg' }, { url: 'file:///b.jpg' }] } };
  expect(copies).toMatchObject([copied, copied]);
  expect(upload).toHaveBeenCalledTimes(2);
});

test('a second press while the files upload sends nothing twice, and the next share is sent', async () => {
  const overlay = (progressDialogRef.current = { show: vi.fn(), hide: vi.fn() });
  let finishUpload!: (stored: { url: string }) => void;
  const upload = vi.spyOn(FileStore, 'handleUploadFileChat');
  upload.mockReturnValue(new Promise(resolve => (finishUpload = resolve)));
  const message = { type: 'MEDIA', content: { files: [{ url: 'file:///a.mp4' }] } };
  const [first, second] = [share(message), share(message)];
  // Another request has ended.
  hideLoading();
  expect(overlay.hide).not.toHaveBeenCalled();
  finishUpload({ url: 'stored.mp4' });
  await Promise.all([first, second]);
  expect(overlay.hide).toHaveBeenCalledTimes(1);
  expect(submitMessage).toHaveBeenCalledTimes(2);

  upload.mockRejectedValueOnce(new Error('Out of memory'));
  await expect(share(message)).rejects.toThrow();
  expect(await share(message)).toHaveLength(4);
});

test('a post gets pictures and documents apart, and an id only on those that need no upload', () => {
  const attached = [
    { id: 'picked', url: 'file:///a.jpg', file_type: 'image/jpeg' },
    { id: 7, url: 'b.mp4', file_type: 'video' },
    { url: 'c.pdf', file_type: 'file' },
  ];
  const post = getPostFiles({ type: 'EXTEND_MESSAGE', content: { files: attached } });
  expect([post.imageFiles, post.files].map(list => list.map(({ id }) => id))).toEqual([[undefined, 7], ['c.pdf']]);
});

const withFile = (type: string, url: string, origin_name: string, file_type = '') => ({
  type,
  content: { files: [{ url, origin_name, file_type }] },
});

test.each([
  ['a video', withFile('MEDIA', 'a.mp4', '../Goal.mp4'), getVideoUrl('a.mp4'), 'Goal.mp4', 'video/mp4'],
  ['a text file', withFile('DOCUMENT', 'a.txt', 'List.txt'), getFileUrl('a.txt'), 'List.txt', 'text/plain'],
  ['an archive', withFile('DOCUMENT', 'a.zip', 'All.zip'), getFileUrl('a.zip'), 'All.zip', '*/*'],
  [
    'a note that is only a photo',
    withFile('EXTEND_MESSAGE', 'a.png', 'Plot.png', 'photo'),
    getPhotoUrl('a.png'),
    'Plot.png',
    'image/png',
  ],
])('%s goes to another app as what it is, and a failed download is told', async (_, message, url, name, mimeType) => {
  const download = vi.spyOn(files, 'download').mockResolvedValueOnce({ uri: '', name: '', size: 1, type: '' });
  const shareFile = vi.spyOn(shareSheet, 'shareFile').mockResolvedValue('shared');
  expect(await shareToOtherApp(message)).toBe(true);
  const [from, address] = download.mock.calls[0]!;
  expect(from).toBe(url);
  expect(shareFile).toHaveBeenCalledWith({ address, name, mimeType });

  download.mockRejectedValueOnce(new Error('Gone'));
  expect(await shareToOtherApp(message)).toBe(false);
  expect(toasts).toEqual(['Failed to share the message.']);
});

const market = { name: 'Market office', phone: '+61491570110' };

test.each([
  ['a note', 'EXTEND_MESSAGE', { title: 'Chutney', message: 'Apples', files: photos }, 'Chutney\nApples'],
  ['a contact', 'CONTACT_MESSAGE', { contact: market }, 'Market office\n(+61) 491-570-110'],
  ['a profile', 'PROFILE_MESSAGE', { contact: { user: market } }, 'Market office\n(+61) 491-570-110'],
  ['a profile that hides its number', 'PROFILE_MESSAGE', { contact: { user: { name: 'Jack' } } }, 'Jack'],
])('%s goes to another app as what can be read in it', async (_, type, content, message) => {
  const shareText = vi.spyOn(shareSheet, 'shareText').mockResolvedValue('shared');
  expect(await shareToOtherApp({ type, content })).toBe(true);
  expect(shareText).toHaveBeenCalledExactlyOnceWith({ message });
});
