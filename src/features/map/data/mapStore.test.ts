/*
 * Drives the real map store through its actions and reads back the lists of ids and the records
 * that result. The cases cover how a partial answer is merged into what is known: likes, comment
 * threads, the order of comments and replies, and sticker tabs. The tests share one store, so each
 * begins with a reset.
 */
import { beforeEach, expect, test } from 'vitest';
import type { MapPost, MapPostComment } from '@/core/network/answers/map';
import { saveAuthValidateResponse } from '@/core/storage/signInKeys';
import { getMapStore } from './mapStore';

const like = (id: string) => ({ creator: { id } });
const comment = (id: string, more: Partial<MapPostComment> = {}) => ({ id, ...more }) as MapPostComment;
const store = (post: Partial<MapPost>) => getMapStore().createOrUpdatePostList([{ id: 'post', ...post } as MapPost]);
const post = () => getMapStore().postList.byId.post;
const idsUnder = (parentId: string) => getMapStore().commentList.byParentId[parentId]?.allIds;

// The uid must be set as well, because the store compares the creators of likes with it to find
// the person's own.
beforeEach(() => {
  getMapStore().reset();
  saveAuthValidateResponse({ token: 'token', refresh_token: 'refresh', uid: 'me' } as never);
});

test.each<[string, Partial<MapPost>, string[]]>([
  ['a new like comes first', { is_like: true }, ['me', 'bo', 'cy']],
  ['one that the server lists stays in its place', { is_like: true, likes: [like('bo'), like('me')] }, ['bo', 'me']],
  ['one that was taken back goes, though it is still listed', { is_like: false, likes: [like('me')] }, []],
  ['null means that there are none', { likes: null }, []],
])('the faces beside the likes of a known post: %s', (_, answer, faces) => {
  // The post is unknown here, so its likes are stored as they come; only the next call goes
  // through the merging of likes. In the first row that answer has no `likes`, so bo and cy stay
  // and me is put before them.
  store({ likes: [like('bo'), like('cy')] });
  store(answer);
  // An answer that doesn't speak of the like changes nothing.
  store({ content: 'Edited' });
  expect(post()?.likes?.map(({ creator }) => creator?.id)).toEqual(faces);
});

test('an answer that says nothing of the comments leaves them; an empty one empties them', () => {
  store({ comments: [comment('first', { replies: [comment('reply', { quote_id: 'first' })] }), comment('second')] });
  store({ content: 'Edited' });
  expect([idsUnder('post'), idsUnder('first')]).toEqual([['first', 'second'], ['reply']]);
  expect(post()).not.toHaveProperty('comments');
  // Null counts as an answer without comments, whereas the missing field above counts as no answer
  // about them.
  store({ comments: null });
  expect(idsUnder('post')).toEqual([]);
});

test('one’s own comment comes first, a reply last, and what a page brings again keeps its place', () => {
  const { createOrUpdateComment, deleteComment } = getMapStore();
  store({ comments: [comment('old', { replies: [comment('reply', { quote_id: 'old' })] })] });
  createOrUpdateComment('post', [comment('mine')], 2, true);
  // Its `quote_id` puts it under "old" rather than under the post, and at the end although it is
  // new.
  createOrUpdateComment('post', [comment('answer', { quote_id: 'old' })], 3, true);
  // "old" and "mine" are listed already, so only "older" is appended.
  createOrUpdateComment('post', [comment('old'), comment('mine'), comment('older')], 4);
  expect([idsUnder('post'), idsUnder('old')]).toEqual([
    ['mine', 'old', 'older'],
    ['reply', 'answer'],
  ]);
  expect(post()?.total_comments).toBe(4);

  // The last argument names the list that loses the id. Without it the post's own list would be
  // searched, and the reply would stay under "old".
  deleteComment('post', 'reply', 3, 'old');
  expect([idsUnder('post')?.length, idsUnder('old'), post()?.total_comments]).toEqual([3, ['answer'], 3]);
});

test('the two lists of stickers complete each other, and the newer one says which tabs there are', () => {
  const tab = (id: string, more: object) => ({ sticker_type: { id, key: id }, ...more }) as never;
  // "homes" is missing from the second list and goes, while "jobs" keeps its `user_stickers`
  // because the newer tab doesn't mention them.
  getMapStore().updateStickersTab([tab('jobs', { user_stickers: [{ quantity: 2 }] }), tab('homes', {})]);
  getMapStore().updateStickersTab([tab('jobs', { categories: [{ id: 'it' }] })]);
  expect(getMapStore().stickerTabs).toEqual([
    { sticker_type: { id: 'jobs', key: 'jobs' }, user_stickers: [{ quantity: 2 }], categories: [{ id: 'it' }] },
  ]);
});
