import type { PlannerSaveRequest } from '@/core/network/services/plannerRequests';
import { formatDateDefaultServer, getISOString } from '@/core/utils/dates';
import { isRepeating } from './itemKind';

/** The fields by which a posted item is recognised when it comes back. */
export type ItemOutline = Pick<
  PlannerSaveRequest,
  'event_type' | 'title' | 'name' | 'content' | 'from_date' | 'to_date' | 'repeat_type'
>;

export const outlineOf = ({ event_type, title, name, content, from_date, to_date, repeat_type }: ItemOutline) => ({
  event_type,
  title,
  name,
  content,
  from_date: getISOString(from_date ?? null),
  to_date: getISOString(to_date ?? null),
  repeat_type,
});

/** A server may trim the texts and round the times. */
const comparable = (item: ItemOutline) =>
  JSON.stringify([
    item.event_type,
    [item.title, item.name, item.content].map(text => text?.trim() ?? ''),
    [item.from_date, item.to_date].map(formatDateDefaultServer),
    isRepeating(item) && item.repeat_type,
  ]);

export const isSameItem = (a: ItemOutline, b: ItemOutline) =>
  a.event_type === b.event_type && comparable(a) === comparable(b);
