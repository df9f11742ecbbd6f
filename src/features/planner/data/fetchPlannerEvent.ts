import type { PlannerItem } from '@/core/network/answers/planner';
import { asFailure, isGone, type RequestFailure } from '@/core/network/failure';
import { vereriziApi } from '@/core/network/services/registry';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { nextMoment } from '@/core/utils/answerOrder';
import { showError } from '@/core/utils/feedback';
import { VereriziRepeatActionTarget } from '../constants/plannerTypes';
import { daysOf, listNameOf } from '../functions/itemDays';
import { handleDeleteEvents } from './applyDeletion';
import { readDay } from './dayLists';
import { partlyApplied, wasDeletedSince, withNewHead, writeChange } from './localChanges';
import { compareVersions, createOrUpdateCalendarTasks, fetchTaskEventById } from './plannerTasks';
import { inPlannerTurn, watchSignOut } from './plannerTurn';

interface PlannerEventDetail {
  event: PlannerItem | TaskModel | null;
  /** Why there is no event. */
  error: RequestFailure | null;
}

const isListed = (row: TaskModel) =>
  daysOf(row).some(day => readDay(day)?.[listNameOf(row.event_type)]?.includes(row.id));

/** A listed item moves to its new days; any other is only stored, because looking at it doesn't add it to the planner. */
const storeDetail = (detail: PlannerItem, askedAt: number) =>
  inPlannerTurn(async stopIfUnwanted => {
    const item = withNewHead(detail, askedAt);
    const row = await fetchTaskEventById(item.id);
    if (row ? compareVersions(item, row) < 0 : wasDeletedSince(item.id, askedAt)) return;
    stopIfUnwanted();
    if (!row || compareVersions(item, row) > 0) partlyApplied.set(item.id, row?.from_date);
    if (row && isListed(row)) await writeChange({ items: [item] }, stopIfUnwanted);
    else await createOrUpdateCalendarTasks([item]);
  });

/** The item was deleted while this device was away. Of the other days of its series, only the next sync tells. */
const forget = (id: string) =>
  handleDeleteEvents({ action_target: VereriziRepeatActionTarget.ONLY_THIS_EVENT }, { id }).catch(() => {});

/**
 * Fetches and stores one item. If the request fails, shows the error and falls back on the stored item, unless the server
 * has no such item any more.
 */
export async function fetchEventTaskDetailData(
  eventId: string | null | undefined,
): Promise<PlannerEventDetail | undefined> {
  if (!eventId) return undefined;
  const stopIfUnwanted = watchSignOut();
  const stored = await fetchTaskEventById(eventId);
  if (stored?.is_offline_status) return { event: stored, error: null };
  try {
    const askedAt = nextMoment();
    const event = await vereriziApi.getEventDetail({ event_id: eventId });
    stopIfUnwanted();
    await storeDetail(event, askedAt);
    return { event, error: null };
  } catch (error) {
    const failure = asFailure(error);
    showError(failure.message);
    if (isGone(failure)) await forget(eventId);
    const event = await fetchTaskEventById(eventId);
    return { event, error: event ? null : failure };
  }
}
