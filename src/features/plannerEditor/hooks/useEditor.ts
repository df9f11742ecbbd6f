import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { PlannerItem } from '@/core/network/answers/planner';
import { isMe } from '@/core/storage/signInKeys';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { VereriziTypeScreenMode } from '@/features/planner/constants/plannerTypes';
import { fetchEventTaskDetailData } from '@/features/planner/data/fetchPlannerEvent';
import { isTaskType } from '@/features/planner/functions/itemKind';
import { useEvent } from '@/features/planner/hooks/useEvent';
import { useEventPriorityData } from '@/features/planner/hooks/useEventPriorityData';
import { startOf, withSuggestion, type NewItem } from '../functions/editorRecord';
import { useEditorForm } from './useEditorForm';
import { useSubmitEditor } from './useSubmitEditor';
import { useTitleSuggestions } from './useTitleSuggestions';

export interface EditorParams extends NewItem {
  /** The stored item to show or to edit. Without it the item is new. */
  eventId?: string | null;
  modeScreen?: VereriziTypeScreenMode;
  /** Asks the server for the stored item when the screen opens. */
  needFetchData?: boolean;
  /** Opens the day of a new item once it is saved. */
  needGoToTaskDay?: boolean;
}

/** What the person has touched to begin to edit, so that they can type at once. */
type Focus = 'title' | 'subtask';

/** The item that the editor shows, its form, and what the person can do with them. */
export function useEditor(params: EditorParams) {
  const { eventId, modeScreen, needFetchData = true } = params;
  const { t } = useTranslation();
  const { color } = useTheme();
  const { getEventPriority } = useEventPriorityData();
  const isNew = !eventId;
  const { eventDetail, fetchEventTaskDetail, isError: error, isMissing } = useEvent(eventId);
  const keptAs = `PLANNER_ITEM_${eventId ?? startOf(params)}`;
  // What was begun from photos or a mere title once shared the empty form's name.
  const editorForm = useEditorForm(eventDetail, params, keptAs, isNew ? 'PLANNER_ITEM_' : undefined);
  const { form, stored, latest, change, startOver, isEdited } = editorForm;
  const [mode, setMode] = useState((!isEdited && modeScreen) || VereriziTypeScreenMode.MODE_INPUT);
  const [focus, setFocus] = useState<Focus>();
  const { suggestions, ...search } = useTitleSuggestions();
  const submitForm = useSubmitEditor(stored, !isNew, keptAs, params.needGoToTaskDay);

  // The stored item shows meanwhile, and the form follows it. Without a network this fails at once.
  const fetchStored = useEffectEvent(() => needFetchData && void fetchEventTaskDetail());
  useEffect(() => {
    if (eventId) fetchStored();
  }, [eventId]);

  const isCreator = isNew || isMe(stored?.creator.id);
  // Its creator may be writing in it, and keeps it on the screen.
  const isGone = isMissing && !(stored && isCreator);
  const isTask = isTaskType(form.event_type);

  /** Only the creator can edit. */
  function startEditing(at?: Focus) {
    if (!isCreator) return false;
    setMode(VereriziTypeScreenMode.MODE_INPUT);
    if (at) setFocus(at);
    return true;
  }
  const edit = (fields: Parameters<typeof change>[0]) => void (startEditing() && change(fields));

  return {
    form,
    stored,
    error,
    isNew,
    isCreator,
    isTask,
    isReady: isNew || (!!stored && !isGone),
    isGone,
    fetchAgain: fetchEventTaskDetail,
    isViewing: mode === VereriziTypeScreenMode.MODE_VIEW || (!!stored && !isCreator),
    /** The colour of the form's icons and buttons. */
    accent: (isTask && getEventPriority(form.priority, t)?.color) || color.primary,
    focus,
    startEditing,
    edit,
    startOver,
    isEdited,
    latest,
    suggestions,
    search,
    typeTitle(title: string) {
      edit({ title });
      search.look(title, form.event_type);
    },
    async takeSuggestion({ id }: PlannerItem) {
      const { title, check_list } = latest.current;
      const detail = await fetchEventTaskDetailData(id);
      search.clear();
      // What has been typed meanwhile must not be replaced.
      const isUntouched = latest.current.title === title && latest.current.check_list === check_list;
      const item = detail?.event;
      if (item && isUntouched) edit(now => withSuggestion(now, item));
    },
    submit() {
      search.clear();
      editorForm.noteSending();
      submitForm(latest.current);
    },
  };
}

export type Editor = ReturnType<typeof useEditor>;
