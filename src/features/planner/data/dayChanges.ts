import type { PlannerDay } from '@/core/network/answers/planner';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { sortVereriziListTask } from '../functions/dayOrder';
import { daysOf, LIST_NAMES, listNameOf, type ListName } from '../functions/itemDays';
import { deleteDay, readDay, setEventListByDate, storedDays } from './dayLists';
import { fetchTasksById } from './plannerTasks';
import type { StopIfUnwanted } from './plannerTurn';

/**
 * Collects changes of day entries, and then sorts and writes each day once. A view never sees an item that is only
 * half moved. Use it inside `inPlannerTurn`.
 */
export class DayChanges {
  private readonly changed = new Map<string, PlannerDay>();
  private readonly unsorted = new Map<string, Set<ListName>>();
  private readonly rows: Map<string, TaskModel>;

  /** Rows that have just been written need not be read again. */
  constructor(written: readonly TaskModel[] = []) {
    this.rows = new Map(written.map(row => [row.id, row]));
  }

  read(day: string): PlannerDay | undefined {
    return this.changed.get(day) ?? readDay(day);
  }

  replace(day: string, entry: PlannerDay) {
    this.changed.set(day, entry);
  }

  /** A list that becomes empty is dropped, and so is an entry without lists. */
  removeFrom(day: string, isMeant: (id: string, list: ListName) => boolean) {
    const entry = this.read(day);
    if (!entry || !LIST_NAMES.some(list => entry[list]?.some(id => isMeant(id, list)))) return;
    const rest = { ...entry };
    for (const list of LIST_NAMES) rest[list] = entry[list]?.filter(id => !isMeant(id, list));
    this.replace(day, Object.fromEntries(Object.entries(rest).filter(([, list]) => list?.length)));
  }

  /**
   * Looks at every stored day. A row's own dates don't tell where it is listed: overdue items move on each night, and the
   * device may have changed its time zone.
   */
  removeEverywhere(ids: readonly string[]) {
    const meant = new Set(ids);
    for (const day of meant.size > 0 ? storedDays() : []) this.removeFrom(day, id => meant.has(id));
  }

  add(day: string, list: ListName, id: string) {
    const entry = this.read(day);
    const ids = entry?.[list] ?? [];
    this.replace(day, { tasks: [], events: [], ...entry, [list]: ids.includes(id) ? ids : [...ids, id] });
    this.unsorted.set(day, (this.unsorted.get(day) ?? new Set<ListName>()).add(list));
  }

  /** For a day that has become today, or no longer is: times only count in today's order. */
  sortAnew(day: string) {
    const entry = this.read(day);
    for (const list of LIST_NAMES) {
      const first = entry?.[list]?.[0];
      if (first) this.add(day, list, first);
    }
  }

  /** Puts a row on each day that it stands on. */
  addRow(row: TaskModel) {
    this.rows.set(row.id, row);
    for (const day of daysOf(row)) this.add(day, listNameOf(row.event_type), row.id);
  }

  /** Ids without a row drop out of the lists that are sorted. */
  private async sort() {
    const lists = [...this.unsorted].flatMap(([day, names]) =>
      [...names].map(name => ({ day, name, entry: this.changed.get(day)! })),
    );
    const unread = new Set(lists.flatMap(({ entry, name }) => entry[name] ?? []).filter(id => !this.rows.has(id)));
    for (const row of await fetchTasksById([...unread])) this.rows.set(row.id, row);
    for (const { day, name, entry } of lists) {
      const rows = (entry[name] ?? []).flatMap(id => this.rows.get(id) ?? []);
      entry[name] = rows.length > 1 ? sortVereriziListTask(rows, day) : rows.map(({ id }) => id);
    }
  }

  /** Resolves to whether every day was written. */
  async save(stopIfUnwanted: StopIfUnwanted): Promise<boolean> {
    await this.sort().catch(error => console.warn('CheckPlanner: some days stay unsorted', error));
    stopIfUnwanted();
    let isWhole = true;
    for (const [day, entry] of this.changed) {
      if (Object.keys(entry).length === 0) deleteDay(day);
      else isWhole = setEventListByDate(day, entry) && isWhole;
    }
    return isWhole;
  }
}
