import { getMapStore } from './mapStore';
import { resumeMapPost } from './sendMapPost';

/**
 * Runs after each registration of the socket. Nothing else waits for these uploads, which can take an hour. What the
 * server has refused is sent again only when the person asks for it.
 */
export async function sendFailMapPostList() {
  for (const post of Object.values(getMapStore().pendingMapPost)) {
    if (!post.refusal) void resumeMapPost(post);
  }
}
