import { createStore } from 'zustand/vanilla';
import type { PlannerItem, PlannerRangeAnswer } from '@/core/network/answers/planner';
import { asFailure } from '@/core/network/failure';
import { keepTrying } from '@/core/network/keepTrying';
import { vereriziApi } from '@/core/network/services/registry';
import { interactions } from '@/core/platform/interactions';
import { clearPlannerMarks } from '@/core/storage/keyValue';
import { onLocalDataCleared } from '@/core/storage/personal';
import { watchFetchMarks } from '@/core/storage/settings';
import { isMe } from '@/core/storage/signInKeys';
import { nextMoment } from '@/core/utils/answerOrder';
import { addDays, addYears, FORMAT_SERVER_DEFAULT, type DateInput } from '@/core/utils/dates';
import { hideLoading, showError } from '@/core/utils/feedback';
import { inTurn } from '@/core/utils/inTurn';
import { watchSignOut } from './plannerTurn';
import { getLastFetchCalendar, setLastFetchCalendar } from './rangeMarks';
import { storeRange, type DayRange } from './storeRange';
import { takeStatuses } from './vereriziStore';

/** One sync at a time, from request to storing: an earlier answer must not replace the days of a later one. */
const SYNC = 'planner sync';
const RANGE = 'planner range';

/** The server lists an item up to a day off, so the days next to the range are asked for too. */
const askForRange = ({ from_date, to_date }: DayRange, updated_at?: string) =>
  vereriziApi.getEventListByDate({
    from_date: addDays(from_date, -1).format(FORMAT_SERVER_DEFAULT),
    to_date: addDays(to_date, 1).format(FORMAT_SERVER_DEFAULT),
    updated_at,
  });

const afterInteractions = () => new Promise<void>(resolve => void interactions.runAfter(resolve));

function takeOwnStatuses(items: readonly PlannerItem[], askedAt: number) {
  const statuses = items.find(({ creator }) => isMe(creator?.id))?.statuses;
  if (statuses?.length) takeStatuses(statuses, askedAt);
}

/** How many syncs are running or waiting for their turn, for those who show a sign of it. */
export const runningSyncs = createStore(() => 0);

const count = (by: 1 | -1) => runningSyncs.setState(running => running + by, true);

/** Fetches and stores what has changed in the range. `onAnswer` is called before the storing begins. */
export function syncRange(range: DayRange, onAnswer?: (answer: PlannerRangeAnswer) => void, isWhole = false) {
  const { from_date, to_date } = range;
  const stopIfUnwanted = watchSignOut();
  count(1);
  return inTurn(SYNC, async () => {
    stopIfUnwanted();
    if (isWhole) clearPlannerMarks();
    const askedAt = nextMoment();
    const isMarkValid = watchFetchMarks();
    const answer = await askForRange(range, getLastFetchCalendar(from_date, to_date));
    onAnswer?.(answer);

    await afterInteractions();
    stopIfUnwanted();
    const isStored = await storeRange(answer, range, askedAt);
    stopIfUnwanted();
    if (isStored && isMarkValid()) setLastFetchCalendar(answer.updated_at, from_date, to_date);
    takeOwnStatuses(answer.datas, askedAt);
  }).finally(() => count(-1));
}

/** Fetches and stores every item of the range, changed or not. */
export function fetchWholeRange(range: DayRange): Promise<PlannerItem[]> {
  const stopIfUnwanted = watchSignOut();
  return inTurn(SYNC, async () => {
    stopIfUnwanted();
    const askedAt = nextMoment();
    const answer = await askForRange(range);
    stopIfUnwanted();
    await storeRange(answer, range, askedAt);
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

/** The first year of a series. */
const yearFrom = (date: DateInput): DayRange => ({
  from_date: addDays(date, 0).format(FORMAT_SERVER_DEFAULT),
  to_date: addYears(date, 1).format(FORMAT_SERVER_DEFAULT),
});

/**
 * For a series of which only the first day has come, or whose days here may be wrong: then all is fetched anew, changed or
 * not. The others come with the days that are looked at.
 */
export const syncSeries = (start: DateInput, isWhole: boolean) =>
  keepTrying(RANGE, () => syncRange(lastRange ?? yearFrom(start), undefined, isWhole));

/** Fetches what was missed of the days that were last looked at. */
export const syncLastRange = () => void keepTrying(RANGE, () => lastRange && syncRange(lastRange));
