import { or } from 'drizzle-orm';
import type { PlannerDeletionAnswer } from '@/core/network/answers/planner';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { VereriziRepeatActionTarget } from '../constants/plannerTypes';
import { seriesIdOf } from '../functions/itemKind';
import { fetchOccurrencesFrom, followNewHead, handOverSeries } from './applyItem';
import { noteDeleted, writeChange, type PlannerChange } from './localChanges';
import { fetchTaskEventById, fetchTasks, isInSeries } from './plannerTasks';
import { inPlannerTurn } from './plannerTurn';

const idsOf = (rows: readonly TaskModel[]) => rows.map(({ id }) => id);

const getDeleteEventFromDB = (row: TaskModel) => fetchTasks(or(isInSeries(row.id), isInSeries(seriesIdOf(row)))!);

const deleteAllEventTask = async (row: TaskModel): Promise<PlannerChange> => ({
  deleteIds: idsOf(await getDeleteEventFromDB(row)),
});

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

/**
 * Deletes as far as the result's `action_target` reaches; without one, nothing. The row is read when its turn has come,
 * because the changes that wait before it may create or move it.
 */
export const handleDeleteEvents = (result: PlannerDeletionAnswer, item: { id: string } | null | undefined) =>
  inPlannerTurn(async stopIfUnwanted => {
    if (!item || !result.action_target) return;
    const row = await fetchTaskEventById(item.id);
    if (row) return writeChange(await CHANGES[result.action_target](row, result), stopIfUnwanted);
    noteDeleted([item.id]);
    // A sync or a request may have found the head gone before its push tells who has taken over.
    if (result.related) await writeChange({ operations: [followNewHead(item.id, result.related.id)] }, stopIfUnwanted);
  });
