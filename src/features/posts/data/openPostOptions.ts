/*
 * Opens the option sheet of a post and runs the action picked. The choice of actions depends on
 * whether the post is the person's own, is pinned and may be pinned. They become menu rows, and
 * the id of the picked row selects its handler.
 */
import i18n from '@/core/i18n/i18n';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { isMe } from '@/core/storage/signInKeys';
import type { EventModel } from '@/core/storage/tables/posts';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openActionSheet, openModal } from '@/core/ui/modals/modalRegistry';
import { showAlertDialog } from '@/core/utils/feedback';
import { ReportType } from '@/features/support/constants/reportType';
import { getMenuEntries } from '../components/menuEntries';
import { EventActionType } from '../constants/eventActions';
import { getEventAction } from '../functions/eventMenus';
import { pinEvent } from './changePosts';

/** Opens a post's option sheet. `onDelete` runs once the person has confirmed. */
export function openPostOptions(event: EventModel, mayPin: boolean, onDelete: () => unknown) {
  const { id, group_id, creator_id, content, is_pinned } = event;
  // The record type demands a handler for each action id, so a new action can't be listed without
  // one.
  const actions: Record<EventActionType, () => unknown> = {
    // A missing flag counts as not pinned, so the request then pins the post.
    [EventActionType.PIN]: () => pinEvent({ id, content: content?.content, is_pinned: !is_pinned }),
    [EventActionType.EDIT]: () =>
      navigate(ScreenConstant.CREATE_EVENT_SCREEN, { eventId: id, groupId: group_id ?? undefined }),
    [EventActionType.REPORT]: () =>
      openModal(ModalName.REPORT, { reportId: id, reportType: ReportType.EVENT_CHAT_REPORT }),
    // Picking this only asks. `onDelete` runs from the second button, and its result isn't waited
    // for.
    [EventActionType.DELETE]: () =>
      showAlertDialog({
        title: i18n.t('title_delete_announcement_post'),
        message: i18n.t('title_delete_announcement_post_des'),
        buttons: [
          { text: i18n.t('btn_app_cancel'), style: 'cancel' },
          { text: i18n.t('btn_delete_announcement_post'), onPress: () => void onDelete() },
        ],
      }),
  };
  openActionSheet({
    title: ' ',
    datas: getMenuEntries(getEventAction(isMe(creator_id), !!is_pinned, mayPin)),
    // The sheet may report no entry, and then nothing runs.
    onPress: entry => entry && actions[entry.id](),
  });
}
