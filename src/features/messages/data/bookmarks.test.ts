/*
 * Runs the bookmark functions against the real chat store, with the chat requests replaced by
 * mocks. Before a test, the chat's stored list is set to one known bookmark. The tests then let
 * answers fail, come late or contradict the message, and compare the ids left in the store.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { brokenFailure } from '@/core/network/failure';
import { chatApi } from '@/core/network/services/registry';
import '@/core/storage/tables/schema';
import { getChatStore } from '@/features/chat/data/store/chatStore';
import { createBookMark, deleteBookMark, fetchBookMark, selectBookmarks } from './bookmarks';

vi.mock('@/core/platform/database', () => import('@/core/platform/database/index.node'));
vi.mock('@/core/network/services/registry', () => ({
  chatApi: { createBookMark: vi.fn(), deleteBookMark: vi.fn(), fetchBookMark: vi.fn() },
}));

const group_id = 'picnic';
const bookmark = { id: 'made elsewhere', message: { message_id: 7 } };
const storedIds = () => Object.keys(selectBookmarks(getChatStore(), group_id) ?? {});

// The list is replaced, so nothing that an earlier test stored remains. The reset also clears the
// recorded calls, which the count of exactly one call relies on.
beforeEach(() => {
  getChatStore().createOrUpdateBookMarks(group_id, [bookmark], true);
  vi.mocked(chatApi.deleteBookMark).mockReset().mockResolvedValue(true);
});

// Neither value names a stored bookmark, so the search falls back to message number 7 and the
// server gets the stored id.
test.each([undefined, 'deleted long ago'])('a bookmark is removed although its message knows it as %s', async known => {
  await deleteBookMark({ book_mark_id: known, group_id, message_id: 7 });
  expect(chatApi.deleteBookMark).toHaveBeenCalledExactlyOnceWith({ id: bookmark.id });
  expect(storedIds()).toEqual([]);
});

// The order matters: the fetch takes its token first, the removal makes that token stale, and only
// then does the list arrive.
test('a list that was requested before a removal does not bring the bookmark back', async () => {
  let answer!: (list: { bookmarks: (typeof bookmark)[] }) => void;
  vi.mocked(chatApi.fetchBookMark).mockReturnValueOnce(new Promise(resolve => (answer = resolve)));
  const fetching = fetchBookMark({ group_id });
  await deleteBookMark({ book_mark_id: bookmark.id, group_id });
  answer({ bookmarks: [bookmark] });
  await fetching;
  expect(storedIds()).toEqual([]);
});

// The first look at the list fails like the creation itself, and the second one contains message
// 8. One creation for two presses means that the bookmark came from the list.
test('a bookmark whose answer is lost is there after all, and is made once', async () => {
  const made = { id: 'made here', message: { message_id: 8 } };
  vi.mocked(chatApi.createBookMark).mockRejectedValue(brokenFailure('timeout'));
  vi.mocked(chatApi.fetchBookMark).mockRejectedValueOnce(brokenFailure('timeout'));
  vi.mocked(chatApi.fetchBookMark).mockResolvedValueOnce({ bookmarks: [bookmark, made] });
  for (let presses = 1; presses <= 2; presses += 1) {
    await createBookMark({ group_id, message_id: 8 }, { id: 'its row' });
  }
  expect(chatApi.createBookMark).toHaveBeenCalledOnce();
  expect(storedIds()).toEqual([bookmark.id, made.id]);
});
