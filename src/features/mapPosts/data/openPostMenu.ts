import i18n from '@/core/i18n/i18n';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { clipboard } from '@/core/platform/clipboard';
import { shareSheet } from '@/core/platform/shareSheet';
import { isMe } from '@/core/storage/signInKeys';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openActionSheet, openModal } from '@/core/ui/modals/modalRegistry';
import { showSuccess } from '@/core/utils/feedback';
import { getPostAction } from '@/features/map/components/postLabels';
import type { MapPostAction } from '@/features/map/constants/posts';
import type { StoredPost } from '@/features/map/data/mapStoreState';
import { ReportType } from '@/features/support/constants/reportType';
import { confirmDeletePost } from './changePost';

/** Where there is no share sheet, the link is copied. */
async function share(url: string) {
  if ((await shareSheet.shareText({ url })) !== 'unavailable') return;
  await clipboard.copy(url);
  showSuccess(i18n.t('msg_app_copy_to_clipboard'), undefined, true);
}

/** A post without a known author is nobody's: a guest's missing id must not match it. */
const isOwn = ({ creator }: StoredPost) => !!creator?.id && isMe(creator.id);

/** `onDeleted` runs once the server has deleted the post. */
export function openPostMenu(post: StoredPost, onDeleted?: () => void) {
  const actions: Partial<Record<MapPostAction, () => unknown>> = {
    ...(post.dynamic_link && { SHARE: () => share(post.dynamic_link!) }),
    ...(isOwn(post)
      ? {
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
    onPress: entry => entry && void actions[entry.id]?.(),
  });
}
