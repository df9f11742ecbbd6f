import { createStore } from 'zustand/vanilla';
import type { PlannerItem, PlannerRangeAnswer } from '@/core/network/answers/planner';
import { asFailure } from '@/core/network/failure';
import { keepTrying } from '@/core/network/keepTrying';
import type { PlannerRangeRequest } from '@/core/network/services/plannerRequests';
import { vereriziApi } from '@/core/network/services/registry';
import { interactions } from '@/core/platform/interactions';
import { onLocalDataCleared } from '@/core/storage/personal';
import { watchFetchMarks } from '@/core/storage/settings';
import { isMe } from '@/core/storage/signInKeys';
import { nextMoment } from '@/core/utils/answerOrder';
import { hideLoading, showError } from '@/core/utils/feedback';
import { inTurn } from '@/core/utils/inTurn';
import { watchSignOut } from './plannerTurn';
import { getLastFetchCalendar, setLastFetchCalendar } from './rangeMarks';
import { storeRange } from './storeRange';
import { getVereriziStore } from './vereriziStore';

export type DayRange = Pick<PlannerRangeRequest, 'from_date' | 'to_date'>;

/** One sync at a time, from request to storing: an earlier answer must not replace the days of a later one. */
const SYNC = 'planner sync';
const RANGE = 'planner range';

const afterInteractions = () => new Promise<void>(resolve => void interactions.runAfter(resolve));

function takeOwnStatuses(items: readonly PlannerItem[]) {
  const statuses = items.find(({ creator }) => isMe(creator?.id))?.statuses;
  if (statuses?.length) getVereriziStore().updateStatuses(statuses);
}

/** How many syncs are running or waiting for their turn, for those who show a sign of it. */
export const runningSyncs = createStore(() => 0);

const count = (by: 1 | -1) => runningSyncs.setState(running => running + by, true);

/** Fetches and stores what has changed in the range. `onAnswer` is called before the storing begins. */
export function syncRange({ from_date, to_date }: DayRange, onAnswer?: (answer: PlannerRangeAnswer) => void) {
  const stopIfUnwanted = watchSignOut();
  count(1);
  return inTurn(SYNC, async () => {
    stopIfUnwanted();
    const askedAt = nextMoment();
    const { statuses } = getVereriziStore();
    const isMarkValid = watchFetchMarks();
    const updated_at = getLastFetchCalendar(from_date, to_date);
    const answer = await vereriziApi.getEventListByDate({ from_date, to_date, updated_at });
    onAnswer?.(answer);

    await afterInteractions();
    stopIfUnwanted();
    const isStored = await storeRange(answer, askedAt);
    stopIfUnwanted();
    if (isStored && isMarkValid()) setLastFetchCalendar(answer.updated_at, from_date, to_date);
    if (statuses === getVereriziStore().statuses) takeOwnStatuses(answer.datas);
  }).finally(() => count(-1));
}

/** Fetches and stores every item of the range, changed or not. */
export function fetchWholeRange(range: DayRange): Promise<PlannerItem[]> {
  const stopIfUnwanted = watchSignOut();
  return inTurn(SYNC, async () => {
    stopIfUnwanted();
    const askedAt = nextMoment();
    const answer = await vereriziApi.getEventListByDate(range);
    stopIfUnwanted();
    await storeRange(answer, askedAt);
    return answer.datas;
  });
}

let lastRange: DayRange | undefined;

onLocalDataCleared(() => (lastRange = undefined));

/** Resolves as soon as the answer is there, or to null after a failure. The storing goes on in the background. */
export const fetchEventListByDate = (range: DayRange & { isShowLoading?: boolean; isOverriding?: boolean }) =>
  new Promise<PlannerRangeAnswer | null>(resolve => {
    lastRange = range;
    void keepTrying(RANGE, async isFirstTry => {
      try {
        await syncRange(range, resolve);
      } catch (error) {
        if (isFirstTry) showError(asFailure(error).message);
        resolve(null);
        throw error;
      }
    });
  }).finally(hideLoading);

/** Fetches what was missed of the days that were last looked at. */
export const syncLastRange = () => void keepTrying(RANGE, () => lastRange && syncRange(lastRange));
