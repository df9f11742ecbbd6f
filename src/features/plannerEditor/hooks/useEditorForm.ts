import { useState } from 'react';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { isDeepEqual } from '@/core/utils/values';
import { fetchTaskEventById } from '@/features/planner/data/plannerTasks';
import { getEventTaskModelRequest, type EditorRecord, type NewItem } from '../functions/editorRecord';
import { followStored } from '../functions/followStored';

type Change = Partial<EditorRecord> | ((form: EditorRecord) => EditorRecord);

/**
 * The editor's form. `useCheckedForm` fills a form once; this one also follows its stored item, which others may change
 * while somebody types.
 */
export function useEditorForm(stored: TaskModel | undefined, start: NewItem) {
  const make = (row?: TaskModel) => {
    const form = getEventTaskModelRequest(row, start);
    return { row, form, saved: form };
  };
  const [state, setState] = useState(() => make(stored));
  if (stored && stored !== state.row) {
    const next = make(stored);
    setState({ ...next, form: followStored(state.form, state.saved, next.saved) });
  }

  const latest = useShadowValue(state.form);
  return {
    form: state.form,
    /** The item as it was last seen: one that is deleted meanwhile stays on the screen. */
    stored: state.row,
    /** For what is called back later, such as a picker's result. */
    latest,
    isEdited: () => !isDeepEqual(state.form, state.saved),
    change: (change: Change) =>
      setState(now => ({
        ...now,
        form: typeof change === 'function' ? change(now.form) : { ...now.form, ...change },
      })),
    /** Drops all edits, after the person has moved the stored item on. */
    async startOver() {
      const row = state.row && (await fetchTaskEventById(state.row.id));
      if (row) setState(make(row));
    },
  };
}
