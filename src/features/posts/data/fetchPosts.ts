import i18n from '@/core/i18n/i18n';
import { goBack } from '@/core/navigation/navigation';
import { chatApi } from '@/core/network/services/registry';
import { EventStatus } from '@/core/storage/tables/posts';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { showAlertDialog } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { fetchQuietly } from './fetchQuietly';
import { forgetPost, postAnswerOrder, storeFetchedPosts } from './postAnswers';

/** Stores a group's posts, or those of one category. Posts that the answer lacks stay stored. Resolves to success. */
export function fetchGroupPosts(groupId: string, needLoading = false, categoryId?: string) {
  const askedAt = postAnswerOrder.ask();
  return (needLoading ? underOverlay : fetchQuietly)(
    () => chatApi.fetchEventList({ group_id: groupId, category_id: categoryId }),
    ({ events }) => storeFetchedPosts(events, askedAt),
  );
}

/**
 * Stores one post, and resolves to false if the answer was empty. `isShown` says whether its screen is still in front, to
 * be closed if the post has been deleted.
 */
export async function fetchPost(id: string, isShown: () => boolean) {
  const [isWanted, askedAt] = [latest(), postAnswerOrder.ask()];
  const post = await chatApi.fetchEventDetail({ id });
  if (!post || !isWanted()) return false;
  if (post.status !== EventStatus.DELETED) {
    await storeFetchedPosts([post], askedAt);
    return true;
  }
  if (isShown()) {
    showAlertDialog({
      title: i18n.t('title_deleted_post'),
      message: i18n.t('title_deleted_post_des'),
      buttons: [{ text: i18n.t('btn_alert_dialog_ok') }],
      onCloseCallback: goBack,
    });
  }
  await forgetPost(id);
  return true;
}

export function seenEvent(request: { id: string }) {
  const askedAt = postAnswerOrder.ask();
  return fetchQuietly(
    () => chatApi.seenEvent(request),
    post => post && post.status !== EventStatus.DELETED && storeFetchedPosts([post], askedAt),
  );
}
