import type { Translate } from '@/core/i18n/i18n';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { openActionSheet } from '@/core/ui/modals/modalRegistry';
import type { DateInput } from '@/core/utils/dates';
import { EventType } from '../constants/plannerTypes';

/** What the editor starts with. */
export interface TaskPrefill {
  fromDate?: DateInput;
  content?: string | null;
  title?: string | null;
  files?: readonly object[] | null;
}

export const getAddTaskMenuList = (t: Translate) => [
  { id: EventType.TASK, name: t('btn_vererizi_add_task') },
  { id: EventType.EVENT, name: t('btn_vererizi_add_event') },
];

/** Adds something from a chat to the planner: asks whether it is a task or an event, and opens the editor. */
export function showAddTaskPopup(t: Translate, prefill: TaskPrefill, needGoToTaskDay?: boolean) {
  const { fromDate, content, title: name, files } = prefill;
  const chooseKind = () =>
    openActionSheet({
      title: t('title_app_modal_optional'),
      datas: getAddTaskMenuList(t),
      onPress: kind =>
        push(ScreenConstant.CREATE_NEW_TASK_VERERIZI_SCREEN, {
          eventType: kind?.id,
          fromDate,
          content,
          name,
          files,
          needGoToTaskDay,
        }),
    });
  requireLoginAndRun(chooseKind, true);
}
