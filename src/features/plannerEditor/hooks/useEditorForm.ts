import { useState } from 'react';
import { useFormPage } from '@/core/navigation/formPages';
import type { Sending } from '@/core/network/followRecord';
import { getKeptDraft, takeFormerDraft } from '@/core/storage/keptDrafts';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { isDeepEqual } from '@/core/utils/values';
import { fetchTaskEventById } from '@/features/planner/data/plannerTasks';
import { getEventTaskModelRequest, type EditorRecord, type NewItem } from '../functions/editorRecord';
import { followStored } from '../functions/followStored';

type Change = Partial<EditorRecord> | ((form: EditorRecord) => EditorRecord);

interface KeptEdits {
  form: EditorRecord;
  /** What the form was before it was edited. */
  saved: EditorRecord;
  sending?: Sending<EditorRecord>;
}

const beginningOf = ({ title, name, images, attachment_files }: EditorRecord) =>
  JSON.stringify([title, name, images, attachment_files]);

/**
 * The editor's form. `useCheckedForm` fills a form once; this one also follows its stored item, which others may change
 * while somebody types. `keptAs` is the name of its draft, and `formerly` the one that earlier versions gave it.
 */
export function useEditorForm(stored: TaskModel | undefined, start: NewItem, keptAs?: string, formerly?: string) {
  const make = (row?: TaskModel) => {
    const form = getEventTaskModelRequest(row, start);
    return { row, form, saved: form };
  };
  const [kept] = useState(() => {
    if (!keptAs) return undefined;
    const isOfThisForm = (draft: KeptEdits) => beginningOf(draft.saved) === beginningOf(make().saved);
    if (formerly) takeFormerDraft(keptAs, formerly, isOfThisForm);
    return getKeptDraft<KeptEdits>(keptAs);
  });
  const [sending, setSending] = useState(kept?.sending);
  const [state, setState] = useState(() => {
    const now = make(stored);
    return kept ? { ...now, form: followStored(kept.form, kept.saved, now.saved, kept.sending) } : now;
  });
  if (stored && stored !== state.row) {
    const next = make(stored);
    setState({ ...next, form: followStored(state.form, state.saved, next.saved, sending) });
  }

  const { form, saved } = state;
  const isEdited = !isDeepEqual(form, saved);
  useFormPage(keptAs, isEdited ? ({ form, saved, sending } satisfies KeptEdits) : undefined);

  const latest = useShadowValue(form);
  return {
    form,
    /** The item as it was last seen: one that is deleted meanwhile stays on the screen. */
    stored: state.row,
    /** For what is called back later, such as a picker's result. */
    latest,
    isEdited,
    change: (change: Change) =>
      setState(now => ({
        ...now,
        form: typeof change === 'function' ? change(now.form) : { ...now.form, ...change },
      })),
    /** Call it before a save. The stored item may change by it although the answer is lost. */
    noteSending: () => setSending({ before: saved, sent: form }),
    /** Drops all edits, after the person has moved the stored item on. */
    async startOver() {
      const row = state.row && (await fetchTaskEventById(state.row.id));
      if (row) setState(make(row));
    },
  };
}
