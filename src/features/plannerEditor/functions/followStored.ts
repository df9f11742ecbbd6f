import { plannerFields } from '@/core/network/services/plannerFields';
import { isDeepEqual } from '@/core/utils/values';
import type { EditorRecord } from './editorRecord';

type Field = keyof EditorRecord;

/** Fields that only make sense together. */
const GROUPS: readonly (readonly Field[])[] = [
  ['from_date', 'to_date'],
  ['event_type', 'priority', 'priority_level_id', 'label'],
  (Object.keys(plannerFields) as Field[]).filter(name => name.includes('repeat_')),
];

const groupOf = (field: Field) => GROUPS.find(group => group.includes(field)) ?? [field];

interface Entry {
  id?: string | null;
  status?: unknown;
}

/** The entries as the person has arranged them, with the statuses that they have got meanwhile. */
const withStatuses = <T extends Entry>(mine: readonly T[], stored: readonly T[]): T[] =>
  mine.map(entry => {
    const fresh = stored.find(({ id }) => id && id === entry.id);
    return fresh ? { ...entry, status: fresh.status } : entry;
  });

/**
 * The form after the stored item has changed from `before` to `after`. What the person has edited stays as they have it;
 * everything else follows the item.
 */
export function followStored(form: EditorRecord, before: EditorRecord, after: EditorRecord): EditorRecord {
  const isEdited = (field: Field) => groupOf(field).some(member => !isDeepEqual(form[member], before[member]));
  const fields = Object.keys({ ...after, ...form }) as Field[];
  const followed = Object.fromEntries(
    fields.map(field => [field, isEdited(field) ? form[field] : after[field]]),
  ) as unknown as EditorRecord;
  return {
    ...followed,
    check_list: withStatuses(followed.check_list, after.check_list),
    watchers: withStatuses(followed.watchers, after.watchers),
  };
}
