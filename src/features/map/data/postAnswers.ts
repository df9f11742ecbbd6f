import type { MapPost } from '@/core/network/answers/map';
import { personal } from '@/core/storage/personal';
import { AnswerOrder } from '@/core/utils/answerOrder';
import { getMapStore } from './mapStore';

const order = personal(new AnswerOrder());

/** Call it just before asking for posts, and hand its result to `storePosts`. */
export const askForPosts = () => order.ask();

/**
 * Keeps what an answer says of its posts, except of those that have changed here since it was asked for. False if there
 * were such.
 */
export function storePosts(posts: readonly MapPost[], askedAt: number): boolean {
  const accepted = posts.filter(({ id }) => order.accept(id, askedAt));
  getMapStore().createOrUpdatePostList(accepted);
  return accepted.length === posts.length;
}

/** Whether the post has changed here since then. */
export const hasChangedSince = (postId: string, askedAt: number) => order.isOutdated(postId, askedAt);

/** The person has changed this post, its likes or its comments. */
export const notePostChange = (postId: string) => order.noteChange(postId);
