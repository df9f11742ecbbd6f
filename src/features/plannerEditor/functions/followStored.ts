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
export function followStored(
  form: EditorRecord,
  before: EditorRecord,
  after: EditorRecord,
  sending?: Sending<EditorRecord>,
) {
  // A back-end may give all subtasks new ids. One with the same title at the same place is still the same.
  const newIds = new Map(
    before.check_list.flatMap(({ id, title }, i) =>
      after.check_list[i]?.title === title ? [[id, after.check_list[i]!.id]] : [],
    ),
  );
  const withNewIds = (record: EditorRecord) => ({
    ...record,
    check_list: record.check_list.map(check => (newIds.has(check.id) ? { ...check, id: newIds.get(check.id) } : check)),
  });
  return followRecord(withNewIds(before), withNewIds(form), after, sending, GROUPS);
}
