/*
 * Asks before an item is deleted. A repeating item goes to a modal, which gets the item and
 * `isDelete`; for the others an alert appears, and only its destructive button sends the request.
 */
import type { Translate } from '@/core/i18n/i18n';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { showAlertDialog } from '@/core/utils/feedback';
import { VereriziRepeatActionTarget } from '@/features/planner/constants/plannerTypes';
import { deleteEventTask } from '@/features/planner/data/changeItem';
import { isRepeating } from '@/features/planner/functions/itemKind';

/** Deletes an item once the person has confirmed it. Of a series they choose how much. */
export function confirmDelete(item: TaskModel, t: Translate) {
  // The early return keeps a series away from the alert, whose request has one fixed target and
  // leaves no choice.
  if (isRepeating(item)) return openModal(ModalName.ACTION_EDIT_DELETE_EVENT_MODAL, { event: item, isDelete: true });
  const request = { event_id: item.id, action_target: VereriziRepeatActionTarget.EVENT_AND_CHILDREN };
  showAlertDialog({
    message: t('msg_vererizi_event_task_detail_delete'),
    buttons: [
      { text: t('btn_vererizi_event_task_detail_delete_cancel'), style: 'cancel' },
      {
        text: t('btn_vererizi_event_task_detail_delete_confirm'),
        style: 'destructive',
        // `void` drops the promise, as the button doesn't wait for the deletion.
        onPress: () => void deleteEventTask(request, item),
      },
    ],
  });
}
