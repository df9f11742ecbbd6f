import { or } from 'drizzle-orm';
import type { PlannerDeletionAnswer } from '@/core/network/answers/planner';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { VereriziRepeatActionTarget } from '../constants/plannerTypes';
import { seriesIdOf } from '../functions/itemKind';
import { fetchOccurrencesFrom, followNewHead, handOverSeries } from './applyItem';
import { noteDeleted, wasDeletedSince, wholeOf, writeChange, type PlannerChange } from './localChanges';
import { fetchTaskEventById, fetchTasks, isInSeries } from './plannerTasks';
import { inPlannerTurn } from './plannerTurn';
import { syncSeries } from './syncRange';

const idsOf = (rows: readonly TaskModel[]) => rows.map(({ id }) => id);

const getDeleteEventFromDB = (row: TaskModel) => fetchTasks(or(isInSeries(row.id), isInSeries(seriesIdOf(row)))!);

async function deleteAllEventTask(row: TaskModel): Promise<PlannerChange> {
  noteDeleted([wholeOf(row)]);
  return { deleteIds: idsOf(await getDeleteEventFromDB(row)) };
}

const deleteEventAndFutureTask = async (row: TaskModel): Promise<PlannerChange> => ({
  deleteIds: row.from_date ? idsOf(await fetchOccurrencesFrom(seriesIdOf(row), row.from_date)) : [],
});

const deleteOnlyThisEventTask = async (row: TaskModel, { related }: PlannerDeletionAnswer): Promise<PlannerChange> => ({
  deleteIds: [row.id],
  operations: related && !row.parent_id ? handOverSeries(row, related.id) : [],
});

const CHANGES = {
  [VereriziRepeatActionTarget.EVENT_AND_CHILDREN]: deleteAllEventTask,
  [VereriziRepeatActionTarget.ONLY_THIS_EVENT]: deleteOnlyThisEventTask,
  [VereriziRepeatActionTarget.EVENT_AND_FUTURE]: deleteEventAndFutureTask,
};

/** Whether an answer has overtaken this push: the row has left its days already, or the series has its new head. */
const isBehind = async ({ id }: TaskModel, { related }: PlannerDeletionAnswer) =>
  wasDeletedSince(id, 0) || (!!related && (await fetchTaskEventById(related.id))?.parent_id === '');

const deleteAlone = (result: PlannerDeletionAnswer, item: { id: string } | null | undefined) =>
  inPlannerTurn(async stopIfUnwanted => {
    if (!item || !result.action_target) return undefined;
    const row = await fetchTaskEventById(item.id);
    if (row) {
      const isWrong = await isBehind(row, result);
      await writeChange(await CHANGES[result.action_target](row, result), stopIfUnwanted);
      return isWrong ? row : undefined;
    }
    noteDeleted([item.id]);
    // A sync or a request may have found the head gone before its push tells who has taken over.
    if (result.related) await writeChange({ operations: [followNewHead(item.id, result.related.id)] }, stopIfUnwanted);
    return undefined;
  });

/**
 * Deletes as far as the result's `action_target` reaches; without one, nothing. The row is read when its turn has come,
 * because the changes that wait before it may create or move it.
 */
export async function handleDeleteEvents(result: PlannerDeletionAnswer, item: { id: string } | null | undefined) {
  const wrong = await deleteAlone(result, item);
  if (wrong) await syncSeries(wrong.from_date, true);
}
