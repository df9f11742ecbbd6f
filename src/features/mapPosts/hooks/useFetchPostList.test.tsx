import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import type { MapPost } from '@/core/network/answers/map';
import { mapApi, socialApi } from '@/core/network/services/registry';
import { saveAuthValidateResponse } from '@/core/storage/signInKeys';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { SocialStoreImpl } from '@/features/friends/data/databaseSocialStore';
import { useBlockFriend } from '@/features/friends/hooks/useBlockFriend';
import { MapPostPrivacyType } from '@/features/map/constants/audiences';
import { getMapStore } from '@/features/map/data/mapStore';
import { mountHook } from '@tests/helpers/mount';
import { useFetchPostList, type PostQuery } from './useFetchPostList';

const { MINE, FRIENDS } = MapPostPrivacyType;
const post = (id: string) => ({ id }) as MapPost;
const feed: PostQuery = { filter: [MINE, FRIENDS], sort: 'created_at' };

beforeEach(() => {
  vi.restoreAllMocks();
  getMapStore().reset();
  saveAuthValidateResponse({ token: 'token', refresh_token: 'refresh', uid: 'me' } as never);
});

test.each([
  ['delete', (posts: string[]) => posts.splice(1, 3)],
  ['post', (posts: string[], nth: number) => posts.unshift(`new ${nth}`, `newer ${nth}`)],
  ['post and delete', (posts: string[], nth: number) => posts.splice(0, 4, `new ${nth}`)],
])('a feed that is read to its end while others %s shows every older post once', async (_, change) => {
  const posts = Array.from({ length: 150 }, (_post, nth) => `old ${nth}`);
  let requests = 0;
  vi.spyOn(mapApi, 'fetchMapPostList').mockImplementation(async ({ page_number = 1, page_count = 20 }) => {
    const answer = posts.slice((page_number - 1) * page_count, page_number * page_count).map(post);
    change(posts, ++requests);
    return { posts: answer };
  });
  const { current, unmount } = await mountHook(useFetchPostList, feed);
  await vi.waitFor(() => expect(current().isLoading).toBe(false));
  const first = current().items;
  while (!current().isEnd) await act(() => current().loadMore());

  const { items } = current();
  expect(new Set(items).size).toBe(items.length);
  expect(posts.filter(id => id.startsWith('old') && !items.includes(id))).toEqual([]);
  // What is new is for the next refresh, and not for the middle of the feed.
  expect(items.slice(first.length).filter(id => !id.startsWith('old'))).toEqual([]);
  await unmount();
});

const EVERYBODY = [100, 101, 102, 103, 104, 105, 129];
test.each([
  ['the chosen audiences', feed, [MINE, FRIENDS]],
  ['every audience, if none is chosen', { ...feed, filter: [] }, EVERYBODY],
  ['every audience, if it lists one person’s posts', { ...feed, creatorId: 'bo' }, EVERYBODY],
])('a feed asks for %s', async (_, query, privacy_settings_filters) => {
  const fetchPosts = vi.spyOn(mapApi, 'fetchMapPostList').mockResolvedValue({ posts: [] });
  const { unmount } = await mountHook(useFetchPostList, query);
  expect(fetchPosts).toHaveBeenCalledExactlyOnceWith({
    privacy_settings_filters,
    sort_by: 'created_at',
    page_count: 20,
    page_number: 1,
    creator_id: query.creatorId,
  });
  await unmount();
});

test.each([
  ['the own posts are among what is shown', feed, ['mine', 'a', 'b'], ['mine', 'a']],
  ['only friends are shown', { ...feed, filter: [FRIENDS] }, ['a', 'b'], ['a']],
  ['it lists one person’s posts', { ...feed, creatorId: 'bo' }, ['a', 'b'], ['a', 'b']],
])('a feed follows new and deleted posts at once: %s', async (_, query, afterNew, afterDeletion) => {
  vi.spyOn(mapApi, 'fetchMapPostList').mockResolvedValue({ posts: [post('a'), post('b')] });
  const { current, unmount } = await mountHook(useFetchPostList, query);
  await vi.waitFor(() => expect(current().items).toEqual(['a', 'b']));
  await act(async () => myEmitter.emit(EmitEventConstant.MAP_POST_CREATE_UPDATE, { post: post('mine') }));
  expect(current().items).toEqual(afterNew);
  await act(async () => myEmitter.emit(EmitEventConstant.MAP_POST_DELETED, { postId: 'b' }));
  expect(current().items).toEqual(afterDeletion);
  await unmount();
});

test('whoever blocks somebody no longer sees their posts', async () => {
  const posts = [post('a'), { ...post('b'), creator_id: 'bo' }];
  vi.spyOn(mapApi, 'fetchMapPostList').mockResolvedValue({ posts });
  vi.spyOn(socialApi, 'blockFriend').mockResolvedValue(undefined);
  vi.spyOn(SocialStoreImpl, 'updateFriendRelationships').mockResolvedValue();
  const { current, unmount } = await mountHook(useFetchPostList, feed);
  const { current: actions, unmount: leave } = await mountHook(useBlockFriend);
  await vi.waitFor(() => expect(current().items).toEqual(['a', 'b']));
  await act(() => actions().blockFriend({ uid: 'bo' }));
  expect(current().items).toEqual(['a']);
  await leave();
  await unmount();
});
