import type { PlannerItem } from '@/core/network/answers/planner';
import { asFailure, type RequestFailure } from '@/core/network/failure';
import { vereriziApi } from '@/core/network/services/registry';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { createOrUpdateCalendarTasks, fetchTaskEventById } from './plannerTasks';

interface PlannerEventDetail {
  event?: PlannerItem | TaskModel;
  /** Why there is no event. */
  error: RequestFailure | null;
}

/** Fetches and stores a chat's planner item. If the request fails, shows the error and falls back on the stored item. */
export async function fetchEventTaskDetailData(
  eventId: string | null | undefined,
): Promise<PlannerEventDetail | undefined> {
  if (!eventId) return undefined;
  const isWanted = latest();
  try {
    const event = await vereriziApi.getEventDetail({ event_id: eventId });
    if (isWanted()) await createOrUpdateCalendarTasks([event]);
    return { event, error: null };
  } catch (error) {
    const failure = asFailure(error);
    showError(failure.message);
    const event = await fetchTaskEventById(eventId);
    return { event, error: event ? null : failure };
  }
}
