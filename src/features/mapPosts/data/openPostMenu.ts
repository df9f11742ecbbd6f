/*
 * Opens the action sheet of a post with the actions that fit the person: edit and delete for their
 * own post, report for another's, and sharing for either if the post has a link. The actions sit
 * in one table keyed by action, which gives both the entries of the sheet and what each of them
 * runs.
 */
import i18n from '@/core/i18n/i18n';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { isMe } from '@/core/storage/signInKeys';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openActionSheet, openModal } from '@/core/ui/modals/modalRegistry';
import { shareLink } from '@/core/utils/actions/shareLink';
import { getPostAction } from '@/features/map/components/postLabels';
import type { MapPostAction } from '@/features/map/constants/posts';
import { confirmDeletePost } from '@/features/map/data/changePost';
import type { StoredPost } from '@/features/map/data/mapStoreState';
import { ReportType } from '@/features/support/constants/reportType';

/** A post without a known author is nobody's: a guest's missing id must not match it. */
const isOwn = ({ creator }: StoredPost) => !!creator?.id && isMe(creator.id);

/** `onDeleted` runs once the server has deleted the post. */
export function openPostMenu(post: StoredPost, onDeleted?: () => void) {
  // The keys also set the order in the sheet, because Object.keys keeps the order in which they
  // were added: sharing comes first.
  const actions: Partial<Record<MapPostAction, () => unknown>> = {
    ...(post.dynamic_link && { SHARE: () => shareLink(post.dynamic_link) }),
    ...(isOwn(post)
      ? {
          // The editor is the same screen that creates posts; isCreate tells the two uses apart.
          EDIT: () => navigate(ScreenConstant.CREATE_MAP_POST_SCREEN, { post, isCreate: false }),
          DELETE: () => confirmDeletePost(post.id, onDeleted),
        }
      : {
          REPORT: () => openModal(ModalName.REPORT, { reportId: post.id, reportType: ReportType.MAP_POST_REPORT }),
        }),
  };
  openActionSheet({
    title: i18n.t('title_post_action'),
    datas: Object.keys(actions).flatMap(action => getPostAction(action as MapPostAction) ?? []),
    // The sheet may report no entry, and then nothing runs.
    onPress: entry => entry && void actions[entry.id]?.(),
  });
}
