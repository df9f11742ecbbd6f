/*
 * Computes the next posts and comments from the current state, without changing the state it is
 * given. The store's actions pass in their state and merge the partial state that comes back.
 * Posts and comments are kept apart: records lie by id, and lists of ids under a post or a
 * top-level comment give the order. Records that aren't touched stay the same objects, so what
 * selects them isn't drawn again.
 */
import type { MapPost, MapPostComment, MapPostLike } from '@/core/network/answers/map';
import type { UserRecord } from '@/core/network/answers/profiles';
import { without, type MapState, type StoredPost } from './mapStoreState';

type Comments = MapState['commentList'];

/** The person's own like follows `is_like`, which the server always knows, while its list may show only a few. */
function likesOf(stored: StoredPost, post: MapPost, me: UserRecord): MapPostLike[] {
  // An answer without `is_like` or `likes` falls back to the stored value, so an unrelated edit
  // keeps the own like as it was.
  const { is_like, ...known } = { ...stored, ...post };
  const likes = known.likes ?? [];
  const isOwn = ({ creator }: MapPostLike) => creator?.id === me.id;
  if (!is_like) return likes.filter(like => !isOwn(like));
  return likes.some(isOwn) ? likes : [{ creator: me }, ...likes];
}

const idsOf = (comments: readonly { id: string }[]) => ({ allIds: comments.map(({ id }) => id) });

/** Takes a post's first page of comments, which come with their first replies, in place of those that were known. */
function withThread(known: Comments, postId: string, comments: readonly MapPostComment[]): Comments {
  const byId = { ...known.byId };
  const byParentId = { ...known.byParentId, [postId]: idsOf(comments) };
  for (const { replies, ...comment } of comments) {
    byId[comment.id] = comment;
    // Written even without replies, so that an earlier list of replies doesn't outlive the new
    // thread.
    byParentId[comment.id] = idsOf(replies ?? []);
    for (const reply of replies ?? []) byId[reply.id] = reply;
  }
  return { byId, byParentId };
}

export function withPosts(state: MapState, posts: readonly MapPost[], me: UserRecord): Partial<MapState> {
  const byId = { ...state.postList.byId };
  let { commentList } = state;
  for (const { comments, ...post } of posts.filter(({ id }) => id)) {
    // Read from the copy being built, so a post that occurs twice in one answer is merged with its
    // first occurrence.
    const stored = byId[post.id];
    byId[post.id] = stored ? { ...stored, ...post, likes: likesOf(stored, post, me) } : post;
    // Undefined means that the answer doesn't speak of comments, and the thread stays; null
    // empties it.
    if (comments !== undefined) commentList = withThread(commentList, post.id, comments ?? []);
  }
  return { postList: { ...state.postList, byId }, commentList };
}

/**
 * `postId` may be the id of a comment when replies are added. No post is found then, and no count
 * changes.
 */
function withCommentCount({ postList }: MapState, postId: string, total: number | undefined): MapState['postList'] {
  const post = postList.byId[postId];
  if (!post || total === undefined) return postList;
  return { ...postList, byId: { ...postList.byId, [postId]: { ...post, total_comments: total } } };
}

export function withComments(
  state: MapState,
  parentId: string,
  comments: readonly MapPostComment[],
  total: number | undefined,
  isNew = false,
): Partial<MapState> {
  const byId = { ...state.commentList.byId };
  const byParentId = { ...state.commentList.byParentId };
  for (const comment of comments) {
    // A reply goes under the comment it quotes, whatever `parentId` says.
    const parent = comment.quote_id || parentId;
    const known = byParentId[parent]?.allIds ?? [];
    byId[comment.id] = comment;
    // Taking the id out before putting it first prevents a duplicate. Several new comments end up
    // reversed: a and b added to [c] give [b, a, c].
    if (isNew && !comment.quote_id) {
      byParentId[parent] = { allIds: [comment.id, ...known.filter(id => id !== comment.id)] };
    } else if (!known.includes(comment.id)) {
      byParentId[parent] = { allIds: [...known, comment.id] };
    }
  }
  return { postList: withCommentCount(state, parentId, total), commentList: { byId, byParentId } };
}

export function withoutComment(
  state: MapState,
  postId: string,
  commentId: string,
  total: number | undefined,
  parentId?: string | null,
): Partial<MapState> {
  const { byId, byParentId } = state.commentList;
  const parent = parentId || postId;
  // Undefined if no list is known for the parent; the lists then stay as they are instead of
  // gaining an empty one.
  const siblings = byParentId[parent]?.allIds.filter(id => id !== commentId);
  return {
    postList: withCommentCount(state, postId, total),
    commentList: {
      byId: without(byId, commentId),
      byParentId: siblings ? { ...byParentId, [parent]: { allIds: siblings } } : byParentId,
    },
  };
}

type Buckets = MapState['postList']['byPostType'];

export function withoutPost(state: MapState, postId: string): Partial<MapState> {
  const { postList, commentList } = state;
  // `Object.fromEntries` loses the exact keys, hence the cast; the keys themselves are unchanged.
  const byPostType = Object.fromEntries(
    Object.entries(postList.byPostType).map(([type, { allIds }]) => [
      type,
      { allIds: allIds.filter(id => id !== postId) },
    ]),
  ) as Buckets;
  return {
    postList: { byPostType, byId: without(postList.byId, postId) },
    commentList: { ...commentList, byParentId: without(commentList.byParentId, postId) },
  };
}
