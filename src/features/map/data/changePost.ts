import i18n from '@/core/i18n/i18n';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import type { MapPostLikeAnswer } from '@/core/network/answers/map';
import { asFailure, isGone, reasonOf, unlessGone } from '@/core/network/failure';
import { mapApi } from '@/core/network/services/registry';
import { personal } from '@/core/storage/personal';
import { showFormError } from '@/core/utils/actions/underOverlay';
import { AnswerOrder } from '@/core/utils/answerOrder';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { showAlertDialog, showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { getMapStore } from './mapStore';
import { readOwnUser } from './ownUser';
import { notePostChange } from './postAnswers';
import { removePendingMapPost } from './sendMapPost';
import { switchLike } from './switchLike';

/** Of two quick presses the second may be answered first, or fail. */
const likes = personal(new AnswerOrder());

async function changeLike(id: string) {
  const [askedAt, isWanted] = [likes.ask(), latest()];
  try {
    // It is only for the person's face among the likers.
    const ownUser = readOwnUser().catch(error => console.warn('CheckMap: the own user was not read', reasonOf(error)));
    const liking = switchLike<MapPostLikeAnswer['post']>({
      id,
      isLiked: !!getMapStore().postList.byId[id]?.is_like,
      send: async () => (await mapApi.likePost({ post_id: id })).post,
      look: async () => (await mapApi.fetchPostDetail({ post_id: id })).post,
    });
    // Its first comments must not replace a thread that has been read further.
    const [{ comments: _comments, ...post }] = await Promise.all([liking, ownUser]);
    if (!isWanted() || !likes.accept(id, askedAt)) return;
    notePostChange(id);
    getMapStore().createOrUpdatePostList([{ ...post, id }]);
  } catch (error) {
    if (!isWanted()) return;
    showError(asFailure(error).message);
    if (isGone(error)) forgetPost(id);
  }
}

/** Switches the like. A guest is asked to sign in first. */
export const likePost = (postId: string) => requireLoginAndRun(() => void changeLike(postId));

/** Takes a post that the server no longer has out of every list. */
export function forgetPost(postId: string) {
  notePostChange(postId);
  myEmitter.emit(EmitEventConstant.MAP_POST_DELETED, { postId });
  getMapStore().deletePost(postId);
  // The server would refuse its unsent changes for ever.
  for (const { id, post_id } of Object.values(getMapStore().pendingMapPost)) {
    if (post_id === postId) removePendingMapPost(id);
  }
}

async function deletePost(postId: string, onDeleted?: () => void) {
  const isWanted = latest();
  try {
    await unlessGone(mapApi.deletePost({ post_id: postId }));
  } catch (error) {
    showFormError(asFailure(error).message);
    return;
  }
  if (!isWanted()) return;
  forgetPost(postId);
  onDeleted?.();
}

/** Asks first. */
export const confirmDeletePost = (postId: string, onDeleted?: () => void) =>
  showAlertDialog({
    message: i18n.t('title_post_action_delete_confirm'),
    buttons: [
      { text: i18n.t('btn_app_cancel'), style: 'cancel' },
      { text: i18n.t('btn_app_confirm'), onPress: () => void deletePost(postId, onDeleted) },
    ],
  });
