import { PlannerDeletionPush, PlannerItem } from '@/core/network/answers/planner';
import type { SocketPushes } from '@/core/network/answers/socket';
import { decode } from '@/core/network/shapes';
import { VereriziSocketKeys } from '@/core/network/socket/eventNames';
import { handleDeleteEvents } from './applyDeletion';
import { applyItem } from './applyItem';
import { checkOwnStatuses } from './statusRequests';

const changes = new Set<string>([
  VereriziSocketKeys.CALENDAR_EVENT_CREATED,
  VereriziSocketKeys.CALENDAR_EVENT_UPDATED,
  VereriziSocketKeys.CALENDAR_EVENT_CHANGE_STATUS,
  VereriziSocketKeys.CALENDAR_EVENT_REOPENED,
]);

export async function handleCalendarEvent({ action, data }: SocketPushes['CalendarEvent']): Promise<void> {
  if (changes.has(action)) {
    // Pushes come in order, so one that follows a deletion brings the item back: the person was invited again.
    const item = decode(PlannerItem, data);
    checkOwnStatuses(item);
    await applyItem(item, { askedAt: Infinity });
  } else if (action === VereriziSocketKeys.CALENDAR_EVENT_DELETED) {
    const deletion = decode(PlannerDeletionPush, data);
    await handleDeleteEvents(deletion, { id: deletion.deleted_event_id });
  }
}
