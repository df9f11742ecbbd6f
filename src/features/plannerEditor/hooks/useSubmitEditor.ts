/*
 * Turns a filled-in form into a save request and closes the form page once the save has succeeded.
 * The returned submit function checks the repeat rule against the item's dates first and stops
 * with a message if they don't fit. A stored item that repeats then goes through a modal, whose
 * answer is added to the form, while any other form goes straight to the shared save step.
 */
import { useRef } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { endForm } from '@/core/navigation/formPages';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { showInvalidVereriziRepeat } from '@/features/planner/components/showInvalidVereriziRepeat';
import { getVereriziStore, selectEventPriorities } from '@/features/planner/data/vereriziStore';
import { onOwnDays } from '@/features/planner/functions/itemDays';
import { isRepeating } from '@/features/planner/functions/itemKind';
import { isValidateEventRepeat } from '@/features/planner/functions/repeatRules';
import type { EditorRecord } from '../functions/editorRecord';
import { useCreateUpdateEventTask } from './useCreateUpdateEventTask';

/** The levels may have arrived after the form was opened. */
const levelIdOf = ({ priority_level_id, priority }: EditorRecord) =>
  priority_level_id || selectEventPriorities(getVereriziStore()).find(({ level }) => level === priority)?.id;

/** Checks the form, saves and closes it. For a series it first asks which occurrences are meant. */
export function useSubmitEditor(
  stored: TaskModel | undefined,
  isUpdate: boolean,
  keptAs: string,
  needGoToTaskDay?: boolean,
) {
  const { t } = useTranslation();
  const { createUpdateEventTask } = useCreateUpdateEventTask();

  // A ref and not state, because a second press can come before the next render and must already
  // see it.
  const isSaving = useRef(false);

  async function save(form: EditorRecord) {
    // The network is checked first, which takes a while on a bad line.
    if (isSaving.current) return;
    isSaving.current = true;
    const request = { ...form, priority_level_id: levelIdOf(form) };
    const { attachment_files, images } = form;
    // `finally` frees the flag after a failure as well, or the form could not be sent again. It
    // doesn't change the result that is awaited.
    const isSaved = await createUpdateEventTask(
      request,
      attachment_files,
      images,
      isUpdate,
      stored,
      needGoToTaskDay,
      keptAs,
    ).finally(() => (isSaving.current = false));
    if (isSaved) endForm(keptAs);
  }

  const onUpdateRepeatEvent = (event: TaskModel, form: EditorRecord) =>
    openModal(ModalName.ACTION_EDIT_DELETE_EVENT_MODAL, {
      event,
      isDelete: false,
      callBack: action_target => void save({ ...form, action_target }),
    });

  return (form: EditorRecord) => {
    const { from_date, to_date } = onOwnDays(form);
    if (!isValidateEventRepeat(form.repeat_type, from_date, to_date)) return showInvalidVereriziRepeat(t);
    // The stored item decides here, not the form: a single item that is just being made a series
    // is saved without a question.
    if (stored && isRepeating(stored)) return onUpdateRepeatEvent(stored, form);
    void save(form);
  };
}
