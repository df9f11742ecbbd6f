/*
 * Applies calendar pushes to the stored planner items. The action decides which shape the payload
 * is decoded into and which write follows; an action that is neither a change nor a deletion is
 * ignored.
 */
import { PlannerDeletionAnswer, PlannerItem } from '@/core/network/answers/planner';
import type { SocketPushes } from '@/core/network/answers/socket';
import { decode } from '@/core/network/shapes';
import { VereriziSocketKeys } from '@/core/network/socket/eventNames';
import { fetchTaskEventById, handleDeleteEvents, handleInsertUpdateActionTargetToDb } from './plannerTasks';

type CalendarEvent = SocketPushes['CalendarEvent'];

const changes = new Set<string>([
  VereriziSocketKeys.CALENDAR_EVENT_CREATED,
  VereriziSocketKeys.CALENDAR_EVENT_UPDATED,
  VereriziSocketKeys.CALENDAR_EVENT_CHANGE_STATUS,
  VereriziSocketKeys.CALENDAR_EVENT_REOPENED,
]);

export async function handleCalendarEvent({ action, data }: CalendarEvent): Promise<void> {
  if (changes.has(action)) {
    await handleInsertUpdateActionTargetToDb([decode(PlannerItem, data)]);
  } else if (action === VereriziSocketKeys.CALENDAR_EVENT_DELETED) {
    const deletion = decode(PlannerDeletionAnswer, data);
    // The stored row holds the series and start date that decide what the deletion reaches, so it
    // is read first. Without a row, nothing is removed.
    await handleDeleteEvents(deletion, await fetchTaskEventById(deletion.deleted_event_id));
  }
}
