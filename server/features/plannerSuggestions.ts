/*
 * Suggests up to twenty of the earlier planner items whose title contains what is being typed.
 */
import type { PlannerItem } from '@/core/network/answers/planner';
import { sanitizeText } from '@/core/utils/text';
import type { Call } from '../kernel/calls';
import { optionalText, text, type Body } from '../kernel/reading';
import { fieldsOf, itemRecorder, VISIBLE, type OccurrenceRow } from './plannerRecords';

const MOST = 20;

/** Earlier items of one kind with a title like the one being typed, newest first and each title once. */
export function suggestItems(body: Body, call: Call): PlannerItem[] {
  // Sanitized just as the titles are below, so that both sides are compared in the same form.
  const keyword = sanitizeText(text(body.keyword)).trim();
  const type = optionalText(body.event_type);
  const found = new Map<string, OccurrenceRow>();
  if (!keyword) return [];
  const rows = call.db.all<OccurrenceRow>(
    `SELECT * FROM planner_occurrences WHERE ${VISIBLE} ORDER BY changed DESC`,
    call.me,
  );
  for (const row of rows) {
    const { title, event_type } = fieldsOf(row);
    const known = sanitizeText(title);
    // Rows come with the latest change first, so the first row to bring a title stands for it and
    // older ones are passed over. The Map keeps this order for the answer.
    if (known.includes(keyword) && (!type || type === event_type) && !found.has(known)) found.set(known, row);
    if (found.size === MOST) break;
  }
  return [...found.values()].map(itemRecorder(call));
}
