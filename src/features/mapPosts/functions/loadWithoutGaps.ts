import { DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';

type LoadRows<T> = (page: number, count: number) => Promise<readonly T[]>;

/**
 * For a list that others change while it is read. Each row that has gone moves the next page's first row up onto the page
 * before. So that one is read again, and after this one: a row that moves up between the two requests is on either.
 * `known` has the ids of the rows so far; the pages join where one of them turns up.
 */
export async function loadWithoutGaps<T extends { id: string }>(
  load: LoadRows<T>,
  known: Set<string>,
  page: number,
  count: number,
): Promise<{ items: readonly T[]; isLast: boolean }> {
  const isKnown = ({ id }: T) => known.has(id);
  let last = await load(page, count);
  const earlier: T[] = [];
  for (let before = page - 1; before >= DEFAULT_PAGE_NUMBER; before--) {
    const rows = await load(before, count);
    earlier.unshift(...rows);
    if (rows.some(isKnown)) break;
  }
  const hasMovedUp = !earlier.slice(earlier.findIndex(isKnown)).every(isKnown);
  if (hasMovedUp) {
    // A new row may have moved others down again between the requests, past both.
    earlier.push(...last);
    last = await load(page, count);
  }
  const rows = [...earlier, ...last];
  // What stands above the known rows is new, and must not turn up in the middle of the list.
  const items = rows.slice(Math.max(rows.findIndex(isKnown), 0));
  for (const { id } of items) known.add(id);
  return { items, isLast: last.length < count };
}
