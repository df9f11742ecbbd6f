import { goBack } from '@/core/navigation/navigation';
import type {
  PlannerDeletionAnswer,
  PlannerItem,
  PlannerItemAnswer,
  PlannerTimes,
} from '@/core/network/answers/planner';
import { unlessGone } from '@/core/network/failure';
import type { PlannerTargetRequest, PlannerTimesRequest } from '@/core/network/services/plannerRequests';
import { vereriziApi } from '@/core/network/services/registry';
import { EventWatcherAction } from '@/core/storage/tables/tasks';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { nextMoment } from '@/core/utils/answerOrder';
import { mergeChanges } from '@/core/utils/mergeChanges';
import { VereriziRepeatActionTarget } from '../constants/plannerTypes';
import { isRepeating, seriesIdOf } from '../functions/itemKind';
import { shownTimes } from '../functions/reminders';
import { handleDeleteEvents } from './applyDeletion';
import { applyItem } from './applyItem';
import { sentRows } from './attempts';
import { fetchTaskEventById, fetchTasks, isItemOrCheck } from './plannerTasks';
import { discardUnsent, serverIdOf } from './resend';
import { syncLastRange } from './syncRange';

/**
 * Posts a change of an item under the loading overlay and applies the answer. An unsent item is sent first. A failure is
 * shown in a toast. Resolves to whether it succeeded.
 */
export function changeItem(id: string, post: (serverId: string) => Promise<PlannerItem>): Promise<boolean> {
  const askedAt = nextMoment();
  return underOverlay(
    async () => post(await serverIdOf(id)),
    item => applyItem(item, { askedAt }),
  );
}

/**
 * A day's progress belongs to that day, so an occurrence moves on alone, and so does what isn't stored here. The id may be
 * that of a check list's entry.
 */
async function progressOf(event_id: string): Promise<PlannerTargetRequest> {
  const [row] = await fetchTasks(isItemOrCheck(event_id));
  const { ONLY_THIS_EVENT, EVENT_AND_CHILDREN } = VereriziRepeatActionTarget;
  return { event_id, action_target: row && !isRepeating(row) ? EVENT_AND_CHILDREN : ONLY_THIS_EVENT };
}

/** Moves an item, or an entry of a check list. */
export const changeEventStatus = (id: string, status_id: string | undefined): Promise<boolean> =>
  changeItem(
    id,
    async event_id => (await vereriziApi.changeEventStatus({ ...(await progressOf(event_id)), status_id })).event,
  );

/** Returns a task, or an entry of a check list, to its first status. `callback` gets the answer, or nothing after a failure. */
export async function reopenTaskEventStatus(
  id: string,
  callback?: (answer?: PlannerItemAnswer) => void,
): Promise<void> {
  const isReopened = await changeItem(id, async event_id => {
    const answer = await vereriziApi.reopenEventTask(await progressOf(event_id));
    callback?.(answer);
    return answer.event;
  });
  if (!isReopened) callback?.();
}

/** Answers an invitation. Resolves to the server's item, or to nothing after a failure. */
export async function eventWatcherAction(
  id: string,
  action: keyof typeof EventWatcherAction,
): Promise<PlannerItem | undefined> {
  const askedAt = nextMoment();
  let item: PlannerItem | undefined;
  const isAnswered = await underOverlay(
    () => vereriziApi.eventWatcherAction({ event_id: id, action }),
    async answer => {
      item = answer;
      // What has been refused leaves the planner with the server's push.
      if (action === EventWatcherAction.ACCEPT) await applyItem(answer, { askedAt });
    },
  );
  return isAnswered ? item : undefined;
}

/**
 * Saves a task's hours and reminder. `seen` is what they were when the person opened them: only what has been changed in
 * them is applied to the newest ones.
 */
export const updateEventTime = ({ event_id: id, ...times }: PlannerTimesRequest, seen?: PlannerTimes | null) =>
  changeItem(id, async event_id => {
    const { time_data } = await vereriziApi.getEventDetail({ event_id });
    const merged = mergeChanges<PlannerTimes>(shownTimes(seen), times, shownTimes(time_data));
    return vereriziApi.eventTimeUpdate({ ...merged, event_id });
  });

async function deleteItem({ event_id: id, action_target }: PlannerTargetRequest) {
  const row = await fetchTaskEventById(id);
  const isWhole = action_target === VereriziRepeatActionTarget.EVENT_AND_CHILDREN || !(row && isRepeating(row));
  // Only the server can take a part out of a series, so for that an unsent series is sent first.
  if (row?.is_offline_status && isWhole) {
    await discardUnsent(seriesIdOf(row));
    if (!sentRows.has(id)) return undefined;
  }
  const event_id = await serverIdOf(id);
  return { event_id, result: await unlessGone(vereriziApi.deleteEventTask({ event_id, action_target })) };
}

async function applyDeletion({ event_id: id, result }: { event_id: string; result?: PlannerDeletionAnswer }) {
  if (result) return handleDeleteEvents(result, { id });
  // The item had been deleted before, perhaps alone: only the server knows what is left of its series.
  await handleDeleteEvents({ action_target: VereriziRepeatActionTarget.ONLY_THIS_EVENT }, { id });
  syncLastRange();
}

/** Deletes an item or a part of its series, and closes the screen that shows it. */
export async function deleteEventTask(request: PlannerTargetRequest, _storedItem?: { id: string } | null) {
  const isDeleted = await underOverlay(
    () => deleteItem(request),
    answer => answer && applyDeletion(answer),
  );
  if (isDeleted) goBack();
  return isDeleted;
}
