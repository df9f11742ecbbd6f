import type { PlannerItem } from '@/core/network/answers/planner';
import type { SocketPushes } from '@/core/network/answers/socket';
import { VereriziSocketKeys } from '@/core/network/socket/eventNames';

type CalendarEvent = SocketPushes['CalendarEvent'];
type Deletion = Extract<CalendarEvent['data'], { deleted_event_id: string }>;

/** What the planner does with the changes that arrive on the chats' connection. */
export interface PlannerWork {
  handleInsertUpdateActionTargetToDb(items: PlannerItem[]): Promise<void>;
  fetchTaskEventById(id: string): Promise<object | undefined>;
  handleDeleteEvents(deletion: Deletion, item: object | undefined): Promise<void>;
}

let planner: PlannerWork | undefined;

/** The planner's items and its days are written together, so only the planner itself may do it. */
export function registerPlannerWork(work: PlannerWork) {
  planner = work;
}

const changes = new Set<string>([
  VereriziSocketKeys.CALENDAR_EVENT_CREATED,
  VereriziSocketKeys.CALENDAR_EVENT_UPDATED,
  VereriziSocketKeys.CALENDAR_EVENT_CHANGE_STATUS,
  VereriziSocketKeys.CALENDAR_EVENT_REOPENED,
]);

export async function handleCalendarEvent({ action, data }: CalendarEvent): Promise<void> {
  if (!planner) return;
  if (changes.has(action)) {
    await planner.handleInsertUpdateActionTargetToDb([data as PlannerItem]);
  } else if (action === VereriziSocketKeys.CALENDAR_EVENT_DELETED) {
    const deletion = data as Deletion;
    await planner.handleDeleteEvents(deletion, await planner.fetchTaskEventById(deletion.deleted_event_id));
  }
}
