/*
 * Keeps a chat's bookmarks in the store in step with the server. A change is sent first and stored
 * once the server has answered; a new bookmark is also noted in its message's database row. A list
 * request and a stored change share one `latest` name per chat, so a list requested before the
 * change is dropped when it arrives. Failures end in a message to the user instead of a rejection.
 */
import { createOnce } from '@/core/network/createOnce';
import { ResponseCode } from '@/core/network/envelope';
import { asFailure, unlessGone } from '@/core/network/failure';
import { chatApi } from '@/core/network/services/registry';
import { hasGaps } from '@/core/network/shapes';
import { database } from '@/core/storage/database/database';
import { update } from '@/core/storage/database/operations';
import { messageSchema } from '@/core/storage/tables/messages';
import { showFormError } from '@/core/utils/actions/underOverlay';
import { hideLoading, showError, showLoading } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { getChatStore } from '@/features/chat/data/store/chatStore';
import type { ChatState, StoredBookmark } from '@/features/chat/data/store/chatStoreState';
import { isPersonGroup } from '@/features/chat/functions/groupKind';

type WithBookmarks = Pick<ChatState, 'bookmarks'>;

/**
 * Undefined means that the store has no entry for the chat, which differs from an entry without
 * bookmarks.
 */
export const selectBookmarks = (state: WithBookmarks, groupId: string | null | undefined) =>
  state.bookmarks.byGroupId[groupId ?? '']?.byId;

export const selectBookmark = (state: WithBookmarks, groupId: string | null | undefined, bookmarkId: string) =>
  selectBookmarks(state, groupId)?.[bookmarkId];

/**
 * A bookmark names its message either in a nested object or in its own field. If it has neither,
 * the result is NaN, which equals no number, so the bookmark matches no message.
 */
export const getBookmarkedNumber = ({ message, message_id }: StoredBookmark) =>
  Number(message?.message_id ?? message_id);

/**
 * The store is keyed by bookmark id, so finding one by message means going through the chat's
 * list.
 */
export const selectBookmarkOfMessage = (state: WithBookmarks, groupId: string | null | undefined, messageId: number) =>
  Object.values(selectBookmarks(state, groupId) ?? {}).find(bookmark => getBookmarkedNumber(bookmark) === messageId);

/** Makes a list that was requested earlier stale: it would undo a change that has just been stored. */
const supersedeList = (groupId: string) => latest(`bookmarks of ${groupId}`);

/**
 * With `false` the bookmark is added to the stored ones, or updates its own entry, and the chat's
 * other bookmarks stay.
 */
function storeBookmark(groupId: string, bookmark: StoredBookmark) {
  supersedeList(groupId);
  getChatStore().createOrUpdateBookMarks(groupId, [bookmark], false);
}

interface Bookmarked {
  group_id: string;
  message_id: number;
}

/**
 * The name in `what` holds chat and message, so a second press for the same message is recognised
 * as the same creation.
 */
const createOnlyOnce = (body: Bookmarked) =>
  createOnce<StoredBookmark>({
    what: `bookmark of ${body.group_id} ${body.message_id}`,
    readKnown: () => [],
    create: () => chatApi.createBookMark(body),
    // The server's list is asked, not the store, as a bookmark whose answer was lost isn't stored.
    // The message number alone decides, so one made on another device is found as well.
    async find() {
      const bookmarks = (await chatApi.fetchBookMark({ group_id: body.group_id }))?.bookmarks;
      return bookmarks?.find(bookmark => getBookmarkedNumber(bookmark) === body.message_id);
    },
  });

export async function createBookMark(body: Bookmarked, message: { id: string }) {
  const isWanted = latest();
  try {
    const bookmark = await createOnlyOnce(body);
    if (!isWanted()) return;
    // The number goes first so that a `message_id` in the answer wins. Without it, an answer that
    // names no message couldn't be found by its message later.
    storeBookmark(body.group_id, { message_id: body.message_id, ...bookmark });
    // Only this column is written, so that an edit that arrived meanwhile stays.
    await database.write(update(messageSchema, message.id, row => void (row.bookmark = { id: bookmark.id })));
  } catch (error) {
    showFormError(asFailure(error).message);
  }
}

/** Replaces the chat's stored bookmarks with the server's. */
export async function fetchBookMark({ group_id }: { group_id: string }) {
  // The token is taken before the request, so a second fetch for the same chat also makes this one
  // stale.
  const isWanted = supersedeList(group_id);
  try {
    const bookmarks = (await chatApi.fetchBookMark({ group_id }))?.bookmarks;
    // Only a list without gaps may replace what is stored; an incomplete one must not remove
    // bookmarks that it merely lacks.
    if (bookmarks && isWanted()) getChatStore().createOrUpdateBookMarks(group_id, bookmarks, !hasGaps(bookmarks));
  } catch (error) {
    const { code, message } = asFailure(error);
    // A personal chat doesn't exist before its first message.
    if (code !== ResponseCode.NOT_FOUND || !isPersonGroup(group_id)) showError(message);
  } finally {
    hideLoading();
  }
}

/** Renames a bookmark. Resolves to undefined if that failed. */
export async function updaterBookMark(body: { bookmark_id: string; name: string; group_id: string }) {
  const isWanted = latest();
  showLoading();
  try {
    const bookmark = await chatApi.updateBookMark(body);
    // The caller gets the renamed bookmark even if it was no longer wanted in the store.
    if (bookmark && isWanted()) storeBookmark(body.group_id, bookmark);
    return bookmark ?? undefined;
  } catch (error) {
    showError(asFailure(error).message);
    return undefined;
  } finally {
    hideLoading();
  }
}

interface Deletion {
  book_mark_id?: string | null;
  group_id: string;
  message_id?: number | null;
}

/** A message's own `bookmark` field is missing or outdated if the bookmark was made on another device. */
function findBookmarkId({ book_mark_id, group_id, message_id }: Deletion) {
  const state = getChatStore();
  // The given id is tried first, then the message's number. A missing number becomes NaN and
  // matches nothing.
  const stored =
    selectBookmark(state, group_id, book_mark_id ?? '') ?? selectBookmarkOfMessage(state, group_id, Number(message_id));
  // If the store knows no such bookmark, the caller's id is still tried on the server.
  return stored?.id ?? book_mark_id;
}

export async function deleteBookMark(deletion: Deletion) {
  const id = findBookmarkId(deletion);
  if (!id) return;
  const isWanted = latest();
  showLoading();
  try {
    // The answer becomes a boolean, so an empty one counts as a refusal too. The comparison with
    // `false` lets any other result of `unlessGone` go on to the removal from the store.
    const isRefused = (await unlessGone(chatApi.deleteBookMark({ id }).then(Boolean))) === false;
    if (isRefused || !isWanted()) return;
    // Nothing is awaited between these two steps, so no list can be stored in between and bring
    // the bookmark back.
    supersedeList(deletion.group_id);
    getChatStore().deleteBookmark(deletion.group_id, id);
  } catch (error) {
    showFormError(asFailure(error).message);
  } finally {
    hideLoading();
  }
}
