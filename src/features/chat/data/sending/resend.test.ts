/*
 * Runs the resend functions against mocked sending, album and store modules, so that only order
 * and stopping are tested. Each mocked send writes to `log`, which is emptied before every test,
 * and the expectations compare its whole sequence.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { nextGeneration } from '@/core/utils/generation';
import { chatFeature } from '../../feature';
import { sendFailMessage } from './resend';

/**
 * Vitest moves `vi.mock` calls above the imports, so the mocks their factories use must be hoisted
 * too.
 */
const { submitMessage, resumeUploadAlbum, getChatStore } = vi.hoisted(() => ({
  submitMessage: vi.fn<(message: { id: string }) => Promise<void>>(),
  resumeUploadAlbum: vi.fn<(upload: { id: string }) => Promise<void>>(),
  getChatStore: vi.fn(),
}));
vi.mock('./sendMessage', () => ({ submitMessage }));
vi.mock('../albums/uploadAlbums', () => ({ resumeUploadAlbum }));
vi.mock('../store/chatStore', () => ({ getChatStore }));
// Every call returns the same three rows, so `sendFailMessage` ends only because it remembers the
// ids it has tried.
vi.mock('./failedMessages', () => ({
  findFailedMessages: async () => [
    { id: 'a1', group_id: '1' },
    { id: 'b1', group_id: '2' },
    { id: 'a2', group_id: '1' },
  ],
}));

/** Lets other pending work run. */
const pause = () => new Promise(resolve => setImmediate(resolve));
let log: string[];
beforeEach(() => {
  log = [];
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

test('a group gets its messages in order, even past one that fails; groups do not wait for each other', async () => {
  submitMessage.mockImplementation(async message => {
    log.push(`${message.id} begins`);
    await pause();
    // The second pause lets b1 end before a1, while a2 still has to wait for a1.
    if (message.id === 'a1') await pause();
    log.push(`${message.id} ends`);
    if (message.id === 'a1') throw new Error('refused');
  });
  await sendFailMessage();
  expect(log).toEqual(['a1 begins', 'b1 begins', 'b1 ends', 'a1 ends', 'a2 begins', 'a2 ends']);
});

test('who signs out meanwhile sends nothing more', async () => {
  submitMessage.mockImplementation(async message => {
    log.push(message.id);
    await pause();
    // a1 and b1 have already begun by now; a2 is dropped because the generation is checked before
    // each message.
    nextGeneration();
  });
  await sendFailMessage();
  expect(log).toEqual(['a1', 'b1']);
});

test('the registered album resend starts every pending upload', async () => {
  const albumOf = (...ids: string[]) => ({ allIds: ids, byId: Object.fromEntries(ids.map(id => [id, { id }])) });
  getChatStore.mockReturnValue({
    uploadAlbums: { byGroupId: { 1: { 10: albumOf('x', 'y') }, 2: { 20: albumOf('z') } } },
  });
  resumeUploadAlbum.mockImplementation(async upload => void log.push(upload.id));
  await chatFeature.atStart.resends.HANDLE_SEND_FAILED_UPLOAD_ALBUM();
  expect(log).toEqual(['x', 'y', 'z']);
});
