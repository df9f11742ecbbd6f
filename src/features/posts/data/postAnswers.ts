import type { PostRecord } from '@/core/network/answers/posts';
import { database } from '@/core/storage/database/database';
import { personal } from '@/core/storage/personal';
import { AnswerOrder } from '@/core/utils/answerOrder';
import { updateStoredPost } from '@/features/chat/data/posts/storePosts';
import { getChatStore2 } from '@/features/chat/data/store/databaseChatStore';

/** Keeps a slow fetch from undoing a like or an edit, and from bringing a deleted post back. */
export const postAnswerOrder = personal(new AnswerOrder());

/** For posts that were only read. `askedAt` is from `postAnswerOrder.ask()`. */
export const storeFetchedPosts = (posts: readonly PostRecord[], askedAt: number) =>
  getChatStore2().createOrUpdateEvents(posts.filter(({ id }) => postAnswerOrder.accept(id, askedAt)));

export function storeWrittenPost(post: PostRecord) {
  postAnswerOrder.noteChange(post.id);
  return getChatStore2().createOrUpdateEvents([post]);
}

/** For the answer to a like or a comment, which may be about a vote. */
export async function storeReactions(post: PostRecord | undefined) {
  if (!post) return;
  postAnswerOrder.noteChange(post.id);
  await database.write(updateStoredPost(post)).catch(error => console.warn('CheckChat: a post was not stored', error));
}

export function forgetPost(id: string) {
  postAnswerOrder.noteChange(id);
  return getChatStore2().deleteEvents([id]);
}
