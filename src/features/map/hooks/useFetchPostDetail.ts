/*
 * Requests one post, puts the answer into the store and reports success or failure to the list
 * that holds the ref, if there is one. The promise carries no post: callers read it from the
 * store.
 */
import { useRef } from 'react';
import type { MapPost } from '@/core/network/answers/map';
import { asFailure } from '@/core/network/failure';
import { mapApi } from '@/core/network/services/registry';
import type { MyPagedListHandle } from '@/core/ui/lists/MyPagedList';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { askForPosts, storePosts } from '../data/postAnswers';

/** Loads a post into the map store. A list to which `flatListRef` is given shows how that goes. */
export function useFetchPostDetail<Row = MapPost>() {
  const flatListRef = useRef<MyPagedListHandle<Row>>(null);

  async function fetchPostDetail(
    request: { post_id: string },
    onError?: (error: unknown) => void,
    showsToast = false,
  ): Promise<void> {
    // Asked again after the request, in success and failure alike: an outdated call touches
    // neither the store nor the list and doesn't call `onError`.
    const isWanted = latest(`map post ${request.post_id}`);
    // Taken before the request goes out, so the store learns when the post was asked for, not when
    // it arrived.
    const askedAt = askForPosts();
    try {
      const { post } = await mapApi.fetchPostDetail(request);
      if (!isWanted()) return;
      flatListRef.current?.resetStateLoading();
      storePosts([post], askedAt);
    } catch (error) {
      if (!isWanted()) return;
      const { message } = asFailure(error);
      if (showsToast) showError(message);
      flatListRef.current?.setErrorState(message);
      // The failure is not thrown on. A caller that only awaits the promise can't tell it from
      // success and needs this callback.
      onError?.(error);
    }
  }

  return { fetchPostDetail, flatListRef };
}
