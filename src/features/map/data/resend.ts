import { resendAll, resendQuietly } from '@/core/network/jobs/resendQuietly';

export interface MapPosting<Post> {
  /** `pendingMapPost` holds the posts that have failed or are being sent, by id. */
  getMapStore(): { pendingMapPost: Record<string, Post> };
  /** Is also called with a post that is being sent, and must not send it twice. */
  sendMapPost(post: Post): Promise<unknown>;
}

/**
 * Not registered yet, because the app can't post on the map. Once it can, import the two functions in place of the
 * parameter and add this to `resends` in `feature.ts` as `HANDLE_SEND_FAILED_UPLOAD_MAP_POST`.
 */
export const sendFailMapPostList = <Post>({ getMapStore, sendMapPost }: MapPosting<Post>) =>
  resendQuietly(() => resendAll(Object.values(getMapStore().pendingMapPost), sendMapPost));
