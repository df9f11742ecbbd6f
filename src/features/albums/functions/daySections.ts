import { formatDateMMDDYYYY, type DateInput } from '@/core/utils/dates';

export interface Dated {
  created_at?: DateInput;
  /** The time of the message that carried it. */
  sentAt?: DateInput;
}

/** A row of a windowed list: the heading of a day, or some of that day's items. */
export type SectionRow<Item> = { key: string; day: string; items?: undefined } | { key: string; items: Item[] };

/** Cuts items into rows. The keys go by position, so that a list keeps its place when items are added at the end. */
export const inRows = <Item>(items: readonly Item[], perRow: number, section = ''): SectionRow<Item>[] =>
  Array.from({ length: Math.ceil(items.length / perRow) }, (_, row) => ({
    key: `${section} ${row}`,
    items: items.slice(row * perRow, (row + 1) * perRow),
  }));

/** Groups items by day, in the order in which each day is first met. An item without a date counts as today's. */
export function inDaySections<Item extends Dated>(items: readonly Item[], perRow: number): SectionRow<Item>[] {
  const byDay = new Map<string, Item[]>();
  for (const item of items) {
    const day = formatDateMMDDYYYY(item.created_at ?? item.sentAt ?? undefined);
    const section = byDay.get(day) ?? [];
    section.push(item);
    byDay.set(day, section);
  }
  const withHeading = ([day, section]: [string, Item[]]) => [{ key: day, day }, ...inRows(section, perRow, day)];
  return [...byDay].flatMap(withHeading);
}

/** The index of the heading above the first item that matches; -1 if there is none. */
export function headingIndexOf<Item>(rows: readonly SectionRow<Item>[], matches: (item: Item) => boolean) {
  const found = rows.findIndex(({ items }) => items?.some(matches));
  return rows.slice(0, Math.max(found, 0)).findLastIndex(({ items }) => !items);
}
