import type { PlannerDay, PlannerHoliday } from '@/core/network/answers/planner';
import type { UserRecord } from '@/core/network/answers/profiles';

/** The planner's day entries by "YYYY-MM-DD". */
export type DayLists = Partial<Record<string, PlannerDay>>;

/** An item over the days on which it keeps its row. */
export interface Bar<Item> {
  item: Item;
  row: number;
  /** How many columns it spans, from the one that it is listed under. */
  span: number;
}

/** What begins in one column of a week. */
export interface ColumnLayout<Item> {
  bars: Bar<Item>[];
  holidays: { holiday: PlannerHoliday; row: number }[];
  birthdays: { person: UserRecord; row: number }[];
  /** How many of the day's entries have no row, and the first row after the used ones. */
  more: number;
  moreRow: number;
}

/** Rows on a day. */
export const MAX_VISIBLE_ITEMS = 3;

/** A day's items, in the order in which it shows them. */
export const itemIdsOf = (day: PlannerDay | undefined) => [...new Set([...(day?.tasks ?? []), ...(day?.events ?? [])])];

/** Everything that has to be shown on a day. */
export const countOf = (day: PlannerDay | undefined) =>
  itemIdsOf(day).length + (day?.holidays?.length ?? 0) + (day?.birthdays?.length ?? 0);

/** The ids whose items can get a row. Twice as many as there are rows, because some may not be stored yet. */
export const candidatesOf = (day: PlannerDay | undefined) => itemIdsOf(day).slice(0, MAX_VISIBLE_ITEMS * 2);

/**
 * Lays a week out. Every day lists its items in its own order, so a bar ends where its item is listed in another row.
 * Which days an item stands on is read from the lists alone: its times may be another zone's midnight, or none.
 *
 * While `items` is undefined they are being read, and keep their rows free.
 */
export function layOutWeek<Item extends { id: string }>(
  days: readonly (PlannerDay | undefined)[],
  items: ReadonlyMap<string, Item> | undefined,
  rows = MAX_VISIBLE_ITEMS,
): ColumnLayout<Item>[] {
  const shown = days.map(day =>
    candidatesOf(day)
      .flatMap(id => items?.get(id) ?? [])
      .slice(0, rows),
  );

  function spanFrom(column: number, row: number) {
    const { id } = shown[column]![row]!;
    let end = column + 1;
    while (shown[end]?.[row]?.id === id) end += 1;
    return end - column;
  }

  return days.map((day, column) => {
    const own = shown[column]!;
    const bars = own.flatMap((item, row) =>
      shown[column - 1]?.[row]?.id === item.id ? [] : { item, row, span: spanFrom(column, row) },
    );
    const [holidays, birthdays] = [day?.holidays ?? [], day?.birthdays ?? []];
    const taken = items ? own.length : Math.min(candidatesOf(day).length, rows);
    const free = rows - taken;
    const total = countOf(day);
    const [holidayRows, birthdayRows] = [
      Math.min(holidays.length, free),
      Math.min(birthdays.length, Math.max(free - holidays.length, 0)),
    ];
    return {
      bars,
      holidays: holidays.slice(0, holidayRows).map((holiday, i) => ({ holiday, row: taken + i })),
      birthdays: birthdays.slice(0, birthdayRows).map((person, i) => ({ person, row: taken + holidayRows + i })),
      more: Math.max(total - rows, 0),
      moreRow: taken + holidayRows + birthdayRows,
    };
  });
}
