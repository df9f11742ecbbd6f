import { eq, notInArray } from 'drizzle-orm';
import i18n from '@/core/i18n/i18n';
import { goBack } from '@/core/navigation/navigation';
import type { PostRecord } from '@/core/network/answers/posts';
import { isGone } from '@/core/network/failure';
import { goneFrom } from '@/core/network/goneFrom';
import { chatApi } from '@/core/network/services/registry';
import { tryDecode } from '@/core/network/shapes';
import { database } from '@/core/storage/database/database';
import type { MessageModel } from '@/core/storage/tables/messages';
import { EventStatus, eventGroupSchema } from '@/core/storage/tables/posts';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { showAlertDialog } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { getChatStore2 } from '@/features/chat/data/store/databaseChatStore';
import { LineData } from '@/features/messages/functions/contentShapes';
import { draftOf } from '../functions/postForm';
import { fetchQuietly } from './fetchQuietly';
import { forgetPost, postAnswerOrder, storeFetchedPosts } from './postAnswers';

/** The stored posts of a group or category that a list lacks. */
function readUnlisted(groupId: string, categoryId: string | undefined, listed: readonly PostRecord[]) {
  const { id, group_id, category_id } = eventGroupSchema;
  const isUnlisted = notInArray(
    id,
    listed.map(post => post.id),
  );
  return database
    .query(eventGroupSchema, eq(group_id, groupId), !!categoryId && eq(category_id, categoryId), isUnlisted)
    .fetch();
}

async function storeList(
  groupId: string,
  categoryId: string | undefined,
  events: readonly PostRecord[],
  askedAt: number,
) {
  const isDeleted = ({ status }: PostRecord) => status === EventStatus.DELETED;
  await storeFetchedPosts(
    events.filter(post => !isDeleted(post)),
    askedAt,
  );
  await getChatStore2().deleteEvents(events.filter(isDeleted).map(({ id }) => id));
  const unlisted = await readUnlisted(groupId, categoryId, events);
  if (unlisted.length === 0) return;
  // What a category lacks may have moved to another one. Only the list of all posts tells.
  if (categoryId) await fetchGroupPosts(groupId);
  else await getChatStore2().deleteEvents(goneFrom(unlisted, [events], postAnswerOrder, askedAt));
}

/** Stores a group's posts, or those of one category, and removes those that have been deleted. Resolves to success. */
export function fetchGroupPosts(groupId: string, needLoading = false, categoryId?: string): Promise<boolean> {
  const askedAt = postAnswerOrder.ask();
  return (needLoading ? underOverlay : fetchQuietly)(
    () => chatApi.fetchEventList({ group_id: groupId, category_id: categoryId }),
    ({ events }) => storeList(groupId, categoryId, events, askedAt),
  );
}

/**
 * Stores one post, and resolves to false if the answer was empty. `isShown` says whether its screen is still in front, to
 * be closed if the post has been deleted.
 */
export async function fetchPost(id: string, isShown: () => boolean) {
  const [isWanted, askedAt] = [latest(), postAnswerOrder.ask()];
  const post = await chatApi.fetchEventDetail({ id });
  if (!post || !isWanted()) return false;
  if (post.status !== EventStatus.DELETED) {
    await storeFetchedPosts([post], askedAt);
    return true;
  }
  if (isShown()) {
    showAlertDialog({
      title: i18n.t('title_deleted_post'),
      message: i18n.t('title_deleted_post_des'),
      buttons: [{ text: i18n.t('btn_alert_dialog_ok') }],
      onCloseCallback: goBack,
    });
  }
  await forgetPost(id);
  return true;
}

/** Brings a post up to date, or removes it if it has been deleted. Rejects if that fails. */
export async function followPost(id: string) {
  try {
    await fetchPost(id, () => false);
  } catch (error) {
    if (!isGone(error)) throw error;
    await forgetPost(id);
  }
}

/** The same for a group's posts: those of these messages, or all if it isn't known which have changed. */
export async function followPosts(groupId: string, changed: readonly Pick<MessageModel, 'content'>[] | undefined) {
  const ids = changed?.map(({ content }) => tryDecode(LineData, content?.data)?.id);
  if (ids?.every(id => typeof id === 'string')) {
    await Promise.all(ids.map(followPost));
    return;
  }
  const [isWanted, askedAt] = [latest(), postAnswerOrder.ask()];
  const { events } = await chatApi.fetchEventList({ group_id: groupId });
  if (isWanted()) await storeList(groupId, undefined, events, askedAt);
}

/** What there is to edit in a post now. Undefined if it has been deleted. */
export async function fetchDraft(id: string) {
  const post = await chatApi.fetchEventDetail({ id });
  return post && post.status !== EventStatus.DELETED ? draftOf(post) : undefined;
}

export function seenEvent(request: { id: string }) {
  const askedAt = postAnswerOrder.ask();
  return fetchQuietly(
    () => chatApi.seenEvent(request),
    post => post && post.status !== EventStatus.DELETED && storeFetchedPosts([post], askedAt),
  );
}
