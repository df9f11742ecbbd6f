/*
 * Lets the planner show an item that the server doesn't have yet. A form is turned into one object
 * in the shape of a server's item, with its occurrences as `children`, so it can be stored like an
 * answer. The unsent rows can later be put back on their days from the table alone.
 */
import { setByPerson } from '@/core/network/services/plannerFields';
import { VereriziEventStatusType, type TaskModel } from '@/core/storage/tables/tasks';
import { getDiffDayAmount, getEndOfDay, getISOString } from '@/core/utils/dates';
import { uuid } from '@/core/utils/identity';
import { generateRepeats } from '../functions/generateRepeats';
import { getRepeatEnd, getSeriesEnd } from '../functions/repeatRules';
import { writtenChecks, type PlannerForm } from '../functions/saveRequest';
import { DayChanges } from './dayChanges';
import { fetchUnsentTasks, type StorableItem } from './plannerTasks';
import { inPlannerTurn } from './plannerTurn';
import { getVereriziStore } from './vereriziStore';

/** Builds on the device what the server would answer, marked as unsent. */
export function getResponseByRequestNotNetwork(form: PlannerForm, creator: TaskModel['creator']): StorableItem {
  const { statuses } = getVereriziStore();
  // The computed end of the repetition overrides the form's own fields, and everything below that
  // concerns the series must use `rule`, not `form`.
  const rule = { ...form, ...getRepeatEnd(form) };
  const watchers = [...(form.watchers ?? [])];
  const seriesEnd = getSeriesEnd(rule);
  // What comes from `setByPerson` stands first, so the fields after it win. The id is made on the
  // device, `overdue_days` is never negative, and `status` is undefined if the store has no READY
  // status.
  return {
    ...setByPerson(rule),
    id: uuid(),
    is_offline_status: true,
    creator,
    can_edit: true,
    created_at: getISOString(),
    check_list: writtenChecks(form.check_list),
    attachment_files: [...(form.attachment_files ?? [])],
    images: [...(form.images ?? [])],
    have_start_date: true,
    from_date: getISOString(form.from_date),
    to_date: getISOString(form.to_date),
    overdue_days: Math.max(getDiffDayAmount(form.to_date, getEndOfDay()), 0),
    status: statuses.find(({ type }) => type === VereriziEventStatusType.READY),
    statuses,
    watchers_data:
      watchers.length > 0 ? { total: watchers.length, total_pending: watchers.length, watchers } : undefined,
    repeat_until: seriesEnd ? getISOString(seriesEnd) : undefined,
    repeat_option: typeof rule.repeat_option === 'string' ? rule.repeat_option : undefined,
    children: generateRepeats(rule),
  };
}

/** Rows and days are stored apart, so a kill can leave an unsent item on no day, and no sync would list it. */
export const listUnsentItems = () =>
  inPlannerTurn(async stopIfUnwanted => {
    const days = new DayChanges();
    // Rows that are listed already do no harm: `add` skips an id that its list holds, and an entry
    // that comes out equal isn't written again.
    for (const row of await fetchUnsentTasks()) days.addRow(row);
    await days.save(stopIfUnwanted);
  });
