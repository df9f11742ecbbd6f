/*
 * Fetches a planner item from the server and stores it, and falls back on the stored copy when
 * that fails.
 */
import { eq } from 'drizzle-orm';
import type { PlannerItem } from '@/core/network/answers/planner';
import { asFailure, type RequestFailure } from '@/core/network/failure';
import { vereriziApi } from '@/core/network/services/registry';
import { database } from '@/core/storage/database/database';
import { upsert } from '@/core/storage/database/operations';
import { eventsSchema, type TaskModel } from '@/core/storage/tables/tasks';
import { showError } from '@/core/ui/feedback';
import { latest } from '@/core/utils/generation';

interface PlannerEventDetail {
  event?: PlannerItem | TaskModel;
  /** Why there is no event. */
  error: RequestFailure | null;
}

/** A planner item that a chat is about. When the server can't be asked, as it was stored last. */
export async function fetchEventTaskDetailData(
  eventId: string | null | undefined,
): Promise<PlannerEventDetail | undefined> {
  // Without an id there is neither an event nor an error, so callers must handle undefined
  // separately.
  if (!eventId) return undefined;
  const isWanted = latest();
  try {
    const event = await vereriziApi.getEventDetail({ event_id: eventId });
    // An outdated call skips the write but still returns the event.
    if (isWanted()) await database.write(upsert(eventsSchema, [event]));
    return { event, error: null };
  } catch (error) {
    const failure = asFailure(error);
    showError(failure.message);
    const [event] = await database.query(eventsSchema, eq(eventsSchema.id, eventId)).fetch();
    // A stored copy counts as success, so `error` is null although the person has just been shown
    // the failure.
    return { event, error: event ? null : failure };
  }
}
