import { beforeEach, expect, test, vi } from 'vitest';
import { chatApi } from '@/core/network/services/registry';
import { getChatStore } from '@/features/chat/data/store/chatStore';
import { deleteBookMark, fetchBookMark, selectBookmarks } from './bookmarks';

vi.mock('@/core/platform/database', () => import('@/core/platform/database/index.node'));
vi.mock('@/core/network/services/registry', () => ({ chatApi: { deleteBookMark: vi.fn(), fetchBookMark: vi.fn() } }));

const group_id = 'picnic';
const bookmark = { id: 'made elsewhere', message: { message_id: 7 } };
const storedIds = () => Object.keys(selectBookmarks(getChatStore(), group_id) ?? {});

beforeEach(() => {
  getChatStore().createOrUpdateBookMarks(group_id, [bookmark], true);
  vi.mocked(chatApi.deleteBookMark).mockReset().mockResolvedValue(true);
});

test.each([undefined, 'deleted long ago'])('a bookmark is removed although its message knows it as %s', async known => {
  await deleteBookMark({ book_mark_id: known, group_id, message_id: 7 });
  expect(chatApi.deleteBookMark).toHaveBeenCalledExactlyOnceWith({ id: bookmark.id });
  expect(storedIds()).toEqual([]);
});

test('a list that was requested before a removal does not bring the bookmark back', async () => {
  let answer!: (list: { bookmarks: (typeof bookmark)[] }) => void;
  vi.mocked(chatApi.fetchBookMark).mockReturnValueOnce(new Promise(resolve => (answer = resolve)));
  const fetching = fetchBookMark({ group_id });
  await deleteBookMark({ book_mark_id: bookmark.id, group_id });
  answer({ bookmarks: [bookmark] });
  await fetching;
  expect(storedIds()).toEqual([]);
});
