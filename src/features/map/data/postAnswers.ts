import type { MapPost } from '@/core/network/answers/map';
import { AnswerOrder } from '@/core/utils/answerOrder';
import { getMapStore } from './mapStore';

const order = new AnswerOrder();

/** Call it just before asking for posts, and hand its result to `storePosts`. */
export const askForPosts = () => order.ask();

/** Keeps what an answer says of its posts, except of those that have changed here since it was asked for. */
export const storePosts = (posts: readonly MapPost[], askedAt: number) =>
  getMapStore().createOrUpdatePostList(posts.filter(({ id }) => order.accept(id, askedAt)));

/** The person has changed this post, its likes or its comments. */
export const notePostChange = (postId: string) => order.noteChange(postId);
