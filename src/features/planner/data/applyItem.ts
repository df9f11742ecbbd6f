import { and, eq, gte, not } from 'drizzle-orm';
import type { PlannerOccurrence } from '@/core/network/answers/planner';
import { update } from '@/core/storage/database/operations';
import { eventsSchema, type TaskModel } from '@/core/storage/tables/tasks';
import { nextMoment } from '@/core/utils/answerOrder';
import { getISOString, isSameDay } from '@/core/utils/dates';
import { hideLoading, showLoading } from '@/core/utils/feedback';
import { uuid } from '@/core/utils/identity';
import { VereriziRepeatActionTarget } from '../constants/plannerTypes';
import { onOwnDays } from '../functions/itemDays';
import { isRepeating, seriesIdOf } from '../functions/itemKind';
import { findReplacedIds, isStoredAlready, takeReplacedIds } from './attempts';
import {
  noteNewHead,
  partlyApplied,
  wasDeletedSince,
  withNewHead,
  writeChange,
  type PlannerChange,
} from './localChanges';
import {
  compareVersions,
  fetchTaskEventById,
  fetchTasks,
  hasIdIn,
  isInSeries,
  isMovedAgain,
  isNoNewerThan,
  type StorableItem,
} from './plannerTasks';
import { inPlannerTurn } from './plannerTurn';
import { syncSeries } from './syncRange';

/** Occurrences don't get the repeat list itself: 720 copies of it would be 65 MB. */
function occurrenceOf(item: StorableItem, { id, from, to, check_list: checkIds, progress }: PlannerOccurrence) {
  const [status, ...steps] = (progress ?? []).map(known => item.statuses?.find(one => one.id === known));
  return {
    ...item,
    id: id || uuid(),
    parent_id: seriesIdOf(item),
    from_date: from,
    to_date: to,
    children: null,
    status: status ?? item.status,
    check_list: item.check_list?.map((check, index) => ({
      ...check,
      id: checkIds?.[index] || check.id,
      status: steps[index] ?? check.status,
    })),
    // Where each day has its own progress, the item's steps are no news of the others.
    histories: progress ? item.histories?.filter(entry => !entry.to_status) : item.histories,
  };
}

const insertEventFromRepeatList = (item: StorableItem) => (item.children ?? []).map(stub => occurrenceOf(item, stub));

/** What the device has made itself is whole, also if it repeats on no other day. */
const lacksRepeatList = (item: StorableItem) => isRepeating(item) && !item.children?.length && !item.is_offline_status;

const idsUnlessNewer = (rows: readonly TaskModel[], item: StorableItem) =>
  rows.filter(row => compareVersions(item, row) >= 0).map(({ id }) => id);

async function handleUpdateAllEventAndChildrenByDate(
  item: StorableItem,
  row: TaskModel | null,
): Promise<PlannerChange> {
  // An answer without the repeat list says nothing about the other occurrences, so they stay on their days.
  if (lacksRepeatList(item)) return { items: [item] };

  // What the answer leaves out comes from the stored head. So the old rows need not be read, which is slower than writing.
  const occurrences = insertEventFromRepeatList({ ...row, ...item, children: item.children } as StorableItem);
  const ids = occurrences.map(({ id }) => id);
  const others = await fetchTasks(isInSeries(seriesIdOf(item)), not(hasIdIn([item.id, ...ids])));
  return {
    overwrite: and(hasIdIn(ids), isNoNewerThan(item)),
    items: [item, ...occurrences],
    unlistIds: idsUnlessNewer(others, item),
  };
}

/** Gives the other occurrences of a series their new head. */
export function followNewHead(oldId: string, newId: string, version?: string | null) {
  noteNewHead(oldId, newId, version);
  return update(eventsSchema, eq(eventsSchema.parent_id, oldId), row => {
    row.parent_id = row.id === newId ? '' : newId;
  });
}

/** Makes another occurrence the head of the series. It need not be stored: it may lie outside the synced days. */
export function handOverSeries(
  head: Pick<StorableItem, 'id' | 'from_date' | 'to_date' | 'children'>,
  newHeadId: string,
  version?: string | null,
) {
  const firstDay = onOwnDays(head).from_date;
  const remaining = (head.children ?? []).filter(
    ({ from: from_date, to: to_date }) => !isSameDay(onOwnDays({ from_date, to_date }).from_date, firstDay),
  );
  return [
    followNewHead(head.id, newHeadId, version),
    update(eventsSchema, newHeadId, row => void (row.children = remaining)),
  ];
}

/** The old row is deleted, so that none of the series' fields survive in an item that has left it. */
async function updateOnlyEvent(item: StorableItem, row: TaskModel | null): Promise<PlannerChange> {
  const operations = item.related ? handOverSeries(row ?? item, item.related.id, item.updated_at) : [];
  return { deleteIds: [item.id], items: [item], operations };
}

/** The occurrences of a series that begin at or after `start`. */
export const fetchOccurrencesFrom = (headId: string, start: string) =>
  fetchTasks(eq(eventsSchema.parent_id, headId), gte(eventsSchema.from_date, start));

async function updateEventAndFutureRepeats(
  item: StorableItem,
  _row: TaskModel | null,
  startBefore: string | undefined,
): Promise<PlannerChange> {
  const start = getISOString(startBefore || item.from_date || null);
  const later = item.parent_id && start ? await fetchOccurrencesFrom(item.parent_id, start) : [];
  return { deleteIds: [item.id, ...idsUnlessNewer(later, item)], items: [item, ...insertEventFromRepeatList(item)] };
}

const CHANGES = {
  [VereriziRepeatActionTarget.EVENT_AND_CHILDREN]: handleUpdateAllEventAndChildrenByDate,
  [VereriziRepeatActionTarget.ONLY_THIS_EVENT]: updateOnlyEvent,
  [VereriziRepeatActionTarget.EVENT_AND_FUTURE]: updateEventAndFutureRepeats,
};

interface Origin {
  /** When the request went out whose response this is. What has been deleted since then stays deleted. */
  askedAt?: number;
  /** The unsent item that this one is the server's copy of. */
  unsentId?: string;
}

/**
 * Whether something later of the item's series has been applied here. An answer can overtake the pushes of what came
 * before it, and then its own push is no news that would put things right.
 */
async function isBehindSeries(item: StorableItem, row: TaskModel | null, askedAt: number) {
  if (!row && askedAt === Infinity && wasDeletedSince(item.id, 0)) return true;
  const isNoNewer = isNoNewerThan(item);
  if (!isNoNewer || (row && compareVersions(item, row) === 0)) return false;
  // A later change of the whole series would have changed this day, too.
  if (row && item.action_target === VereriziRepeatActionTarget.ONLY_THIS_EVENT && !item.related) return false;
  return (await fetchTasks(isInSeries(item.related?.id ?? seriesIdOf(item)), not(isNoNewer))).length > 0;
}

/** Resolves to what of the item's series has still to be fetched. */
const applyAlone = (given: StorableItem, { askedAt = nextMoment(), unsentId }: Origin) =>
  inPlannerTurn(async stopIfUnwanted => {
    const item = withNewHead(given, askedAt);
    if (item.is_offline_status && (await isStoredAlready(item))) return undefined;
    const replacedIds = await (unsentId ? takeReplacedIds(unsentId, item.id) : findReplacedIds([item]));
    const row = await fetchTaskEventById(item.id);
    // A sync may also have brought the copy of an unsent series with only some of its occurrences.
    const completes = partlyApplied.has(item.id) && !lacksRepeatList(item);
    const isIncomplete = completes || replacedIds.length > 0;
    const isSameAgain = row && partlyApplied.has(item.id) && compareVersions(item, row) === 0;
    const startBefore = isSameAgain ? partlyApplied.get(item.id) : row?.from_date;
    const isNews = row
      ? compareVersions(item, row) >= (isIncomplete ? 0 : 1) || isMovedAgain(item, row)
      : !wasDeletedSince(item.id, askedAt);
    // A later version has overtaken this one, which alone tells what has become of the other occurrences.
    const isOvertaken = !!row && compareVersions(item, row) < 0 && !!(item.related || item.children?.length);
    if (!isNews && replacedIds.length === 0) return isOvertaken ? 'changes' : undefined;

    const isBehind = isNews && (await isBehindSeries(item, row, askedAt));
    const target = item.action_target ?? VereriziRepeatActionTarget.EVENT_AND_CHILDREN;
    const change: PlannerChange = isNews ? await CHANGES[target](item, row, startBefore) : {};
    const items = change.items?.filter(({ id }) => !wasDeletedSince(id, askedAt));
    await writeChange({ ...change, items, deleteIds: [...(change.deleteIds ?? []), ...replacedIds] }, stopIfUnwanted);
    if (!isNews) return undefined;
    if (lacksRepeatList(item)) partlyApplied.set(item.id, startBefore);
    else partlyApplied.delete(item.id);
    if (isBehind) return 'everything';
    return lacksRepeatList(item) && target !== VereriziRepeatActionTarget.ONLY_THIS_EVENT ? 'changes' : undefined;
  });

/** Applies a saved or pushed item to the rows and the day lists, as far as its `action_target` reaches. */
export async function applyItem(item: StorableItem, origin: Origin = {}): Promise<void> {
  const missing = await applyAlone(item, origin);
  if (missing) await syncSeries(item.from_date || undefined, missing === 'everything');
}

/** `applyItem` under the loading overlay, for something that the person has just done. */
export async function handleInsertUpdateActionTargetToDb([item]: readonly StorableItem[]): Promise<void> {
  showLoading();
  try {
    if (item) await applyItem(item);
  } finally {
    hideLoading();
  }
}
