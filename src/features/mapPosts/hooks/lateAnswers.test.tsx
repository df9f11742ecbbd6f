import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import type { MapPost, MapPostAnswer, MapPostComment, MapPostLikeAnswer } from '@/core/network/answers/map';
import { RequestFailure } from '@/core/network/failure';
import { mapApi } from '@/core/network/services/registry';
import { saveAuthValidateResponse } from '@/core/storage/signInKeys';
import type { AlertOptions } from '@/core/ui/modals/alertOptions';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { confirmDeletePost, likePost } from '@/features/map/data/changePost';
import { getMapStore } from '@/features/map/data/mapStore';
import { askForPosts, notePostChange, storePosts } from '@/features/map/data/postAnswers';
import { mountHook } from '@tests/helpers/mount';
import { commentPost, confirmDeleteComment, fetchMoreReplies } from '../data/comments';
import { countHiddenReplies } from '../functions/countHiddenReplies';
import { useFetchPostList } from './useFetchPostList';
import { usePostThread } from './usePostThread';

vi.mock('@/core/utils/feedback', async load => ({
  ...(await load<object>()),
  showAlertDialog: ({ buttons }: AlertOptions) => buttons?.at(-1)?.onPress?.(),
}));

const post = (id: string, more: Partial<MapPost> = {}) => ({ id, ...more }) as MapPost;
const comments = (...ids: string[]) => ids.map(id => ({ id }) as MapPostComment);

/** A request whose answer comes when it is told to. */
function held<Answer>() {
  let answer!: (late: Answer) => void;
  return { promise: new Promise<Answer>(resolve => (answer = resolve)), answer };
}

beforeEach(() => {
  getMapStore().reset();
  saveAuthValidateResponse({ token: 'token', refresh_token: 'refresh', uid: 'me' } as never);
});

test('who likes a post before its comments have come still gets to see them', async () => {
  const slow = held<MapPostAnswer>();
  vi.spyOn(mapApi, 'fetchPostDetail')
    .mockReturnValueOnce(slow.promise)
    .mockResolvedValue({ post: post('lake', { is_like: true, comments: comments('a', 'b') }) });
  const { unmount } = await mountHook(usePostThread, 'lake');
  notePostChange('lake');
  getMapStore().createOrUpdatePostList([post('lake', { is_like: true })]);
  await act(async () => slow.answer({ post: post('lake', { is_like: false, comments: comments('a') }) }));
  await vi.waitFor(() => expect(getMapStore().commentList.byParentId.lake?.allIds).toEqual(['a', 'b']));
  expect(getMapStore().postList.byId.lake?.is_like).toBe(true);
  await unmount();
});

test('what one publishes and deletes while the feed is refreshed stays and is gone', async () => {
  const posts = [post('old'), post('deleted'), post('older')];
  const fetchPosts = vi.spyOn(mapApi, 'fetchMapPostList').mockResolvedValue({ posts });
  const { current, unmount } = await mountHook(useFetchPostList, { filter: [101], sort: 'created_at' });
  await vi.waitFor(() => expect(current().items).toEqual(['old', 'deleted', 'older']));
  const slow = held<{ posts: MapPost[] }>();
  fetchPosts.mockReturnValueOnce(slow.promise);
  await act(async () => {
    const refreshing = current().refresh();
    for (const id of ['new', 'older']) {
      getMapStore().createOrUpdatePostList([post(id)]);
      myEmitter.emit(EmitEventConstant.MAP_POST_CREATE_UPDATE, { post: post(id) });
    }
    vi.spyOn(mapApi, 'deletePost').mockResolvedValue(undefined);
    confirmDeletePost('deleted');
    await vi.waitFor(() => expect(getMapStore().postList.byId.deleted).toBeUndefined());
    slow.answer({ posts });
    await refreshing;
  });
  expect(current().items).toEqual(['new', 'old', 'older']);
  await unmount();
});

test('the replies that are still hidden are counted and can be reached, whatever one writes and deletes', async () => {
  const reply = (id: string) => ({ id, quote_id: 'top', creator: { id: 'bo' } }) as MapPostComment;
  const top = { id: 'top', total_replies: 4, remaining_replies: 1, replies: ['a', 'b', 'c'].map(reply) };
  getMapStore().createOrUpdatePostList([post('lake', { comments: [top as MapPostComment] })]);
  const hidden = () => {
    const { byId, byParentId } = getMapStore().commentList;
    return countHiddenReplies(byId.top!, byParentId.top!.allIds.length);
  };
  vi.spyOn(mapApi, 'commentPost').mockResolvedValue({ comment: reply('mine') });
  const onState = vi.fn();
  commentPost({ post_id: 'lake', quote_id: 'top', content: 'Yes' }, onState);
  await vi.waitFor(() => expect(onState).toHaveBeenLastCalledWith('SENT'));
  expect(hidden()).toBe(1);
  vi.spyOn(mapApi, 'deleteComment').mockResolvedValue({});
  confirmDeleteComment({ post_id: 'lake', comment_id: 'b', quote_id: 'top' });
  await vi.waitFor(() => expect(getMapStore().commentList.byId.b).toBeUndefined());
  expect(hidden()).toBe(1);
  vi.spyOn(mapApi, 'fetchCommentList').mockResolvedValue({ comments: ['a', 'b', 'c', 'd', 'mine'].map(reply) });
  await fetchMoreReplies('lake', 'top');
  expect([hidden(), getMapStore().commentList.byParentId.top?.allIds]).toEqual([0, ['a', 'c', 'mine', 'd']]);
});

test('of two quick likes the second counts, whichever is answered first, and no older answer undoes it', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  getMapStore().createOrUpdatePostList([post('lake')]);
  const isLiked = () => getMapStore().postList.byId.lake?.is_like;
  const [first, second] = [held<MapPostLikeAnswer>(), held<MapPostLikeAnswer>()];
  vi.spyOn(mapApi, 'likePost').mockReturnValueOnce(first.promise).mockReturnValueOnce(second.promise);
  const askedAt = askForPosts();
  likePost('lake');
  likePost('lake');
  second.answer({ post: { is_like: false } });
  await vi.waitFor(() => expect(isLiked()).toBe(false));
  await act(async () => first.answer({ post: { is_like: true } }));
  storePosts([post('lake', { is_like: true })], askedAt);
  expect(isLiked()).toBe(false);
});

test('a like that is taken back is gone, also when the answer doesn’t say so', async () => {
  getMapStore().createOrUpdatePostList([post('lake', { is_like: true })]);
  vi.spyOn(mapApi, 'likePost').mockResolvedValue({ post: {} });
  likePost('lake');
  await vi.waitFor(() => expect(getMapStore().postList.byId.lake?.is_like).toBe(false));
});

test('after a lost answer, a like counts, and the thread and what the post’s record leaves out stay', async () => {
  getMapStore().createOrUpdatePostList([post('lake', { total_likes: 3, comments: comments('a', 'b') })]);
  vi.spyOn(mapApi, 'likePost').mockRejectedValue(new RequestFailure('unanswered'));
  const found = post('lake', { is_like: true, comments: comments('a') });
  vi.spyOn(mapApi, 'fetchPostDetail').mockResolvedValue({ post: found });
  likePost('lake');
  await vi.waitFor(() => expect(getMapStore().postList.byId.lake).toMatchObject({ is_like: true, total_likes: 3 }));
  expect(getMapStore().commentList.byParentId.lake?.allIds).toEqual(['a', 'b']);
});

test('what was deleted on another device goes from this one, too', async () => {
  const gone = new RequestFailure('refused', { code: 404 });
  getMapStore().createOrUpdatePostList([post('lake', { comments: comments('a', 'b') })]);
  vi.spyOn(mapApi, 'deleteComment').mockRejectedValue(gone);
  confirmDeleteComment({ post_id: 'lake', comment_id: 'a' });
  await vi.waitFor(() => expect(getMapStore().commentList.byParentId.lake?.allIds).toEqual(['b']));

  vi.spyOn(mapApi, 'fetchPostDetail').mockRejectedValue(gone);
  const { current, unmount } = await mountHook(usePostThread, 'lake');
  await vi.waitFor(() => expect(current().hasFailed).toBe(true));
  expect(getMapStore().postList.byId.lake).toBeUndefined();
  await unmount();
});
