/*
 * Checks what `saveNote` sends and reports, and how `formOf` sorts a message's files. The modules
 * that edit and submit messages are mocked, so the tests read the mocks' calls instead of a chat.
 * Toast titles are collected in `toasts`, which is emptied before each test, while the mocks are
 * reset after it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openModals, toastRef } from '@/core/utils/feedback';
import { editMessage } from '@/features/chat/data/messages/changeMessage';
import { submitMessage } from '@/features/chat/data/sending/sendMessage';
import { EMPTY_NOTE, formOf } from '../functions/noteForm';
import { saveNote } from './saveNote';

// Without a factory, the mocked functions return undefined. So `hasGoneOut` counts as false, and a
// failed save goes on to its general error text.
vi.mock(import('@/features/chat/data/messages/changeMessage'));
vi.mock(import('@/features/chat/data/sending/sendMessage'));

const toasts: string[] = [];
const callback = vi.fn();

beforeEach(() => {
  toasts.length = 0;
  toastRef.current = { show: ({ title }) => void toasts.push(title), hide() {} };
  openModals.setState([], true);
});
afterEach(() => void vi.resetAllMocks());

const note = {
  title: 'Jam',
  text: ' See https://one.example and https://two.example ',
  medias: [{ uri: 'jar.jpg' }],
  files: [{ uri: 'recipe.pdf' }],
};

test('a new note goes to each chat, trimmed, with its first link and its documents first', async () => {
  // The mock resolves without calling `onSaved`, so this also covers that a finished
  // `submitMessage` alone counts as stored.
  vi.mocked(submitMessage).mockResolvedValue(undefined);
  expect(await saveNote(note, { groupIds: ['a', 'b'], callback })).toBe(true);
  const content = {
    message: note.text.trim(),
    webContent: { url: 'https://one.example' },
    files: [{ url: 'recipe.pdf' }, { url: 'jar.jpg' }],
  };
  expect(vi.mocked(submitMessage).mock.calls.map(([message]) => message)).toMatchObject([
    { group_id: 'a', content },
    { group_id: 'b', content },
  ]);
  expect(callback).toHaveBeenCalledOnce();
});

test('an edit is sent as typed, with its media first', async () => {
  vi.mocked(editMessage).mockResolvedValue(true);
  expect(await saveNote(note, { groupId: 'a', editedId: 7 })).toBe(true);
  expect(vi.mocked(editMessage).mock.calls).toMatchObject([
    [{ message_id: 7, content: { message: note.text, files: [{ uri: 'jar.jpg' }, { uri: 'recipe.pdf' }] } }],
  ]);
});

test.each([
  ['only blanks', { ...EMPTY_NOTE, text: ' \n' }, { groupId: 'a' }, /Please enter/],
  ['an edit that failed', note, { groupId: 'a', editedId: 7 }, /wasn't saved/],
  ['a note that the device could not store', note, { groupId: 'a' }, /wasn't saved/],
  ['the same for several chats', note, { groupIds: ['a', 'b'] }, /Failed to share/],
])('the editor stays after %s', async (_, form, target, toast) => {
  // Both ways of saving fail here, and the target decides which one runs: `editedId` leads to
  // `editMessage`, its absence to `submitMessage`. The blank note is refused before either.
  vi.mocked(editMessage).mockResolvedValue(false);
  // `onNotSaved` is called before this promise resolves. The first outcome settles the promise in
  // `create`, so the later `done(true)` changes nothing.
  vi.mocked(submitMessage).mockImplementation(async (_, callbacks) => callbacks?.onNotSaved?.(new Error('Full')));
  expect(await saveNote(form, { ...target, callback })).toBe(false);
  expect(toasts).toEqual([expect.stringMatching(toast)]);
  expect(callback).not.toHaveBeenCalled();
});

test.each([
  ['EXTEND_MESSAGE', 'ab', 'c'],
  ['MEDIA', 'abc', ''],
])('the files of a message of type %s are split into %s and "%s"', (type, medias, documentNames) => {
  // For `EXTEND_MESSAGE` the kind decides: a and b become media and c a document. For `MEDIA` all
  // three become media.
  const files = Object.entries({ a: 'photo', b: 'video/mp4', c: 'file' }).map(([url, file_type]) => ({
    url,
    file_type,
  }));
  const form = formOf({ type, content: { message: 'Text', files } }, 'https://link.example');
  expect([form.medias, form.files].map(list => list.map(({ uri }) => uri).join(''))).toEqual([medias, documentNames]);
  expect(form.text).toBe('https://link.example');
});
