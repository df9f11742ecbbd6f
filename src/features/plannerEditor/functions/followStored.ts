import { followRecord, type Sending } from '@/core/network/followRecord';
import { plannerFields } from '@/core/network/services/plannerFields';
import type { EditorRecord } from './editorRecord';

type Field = keyof EditorRecord;

/** Fields that only make sense together. */
const GROUPS: readonly (readonly Field[])[] = [
  ['from_date', 'to_date'],
  ['event_type', 'priority', 'priority_level_id', 'label'],
  (Object.keys(plannerFields) as Field[]).filter(name => name.includes('repeat_')),
];

/** The form after the stored item has changed from `before` to `after`. */
export const followStored = (
  form: EditorRecord,
  before: EditorRecord,
  after: EditorRecord,
  sending?: Sending<EditorRecord>,
) => followRecord(before, form, after, sending, GROUPS);
