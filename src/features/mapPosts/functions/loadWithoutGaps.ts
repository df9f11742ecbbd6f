import { DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';

type LoadRows<T> = (page: number, count: number) => Promise<readonly T[]>;

/**
 * For a list that others shorten while it is read. Each row that has gone moves the next page's first row up onto the page
 * before. So that one is read again, and after this one: a row that moves between the two requests is on either. `known`
 * has the ids of the rows so far; the pages join where one of them turns up.
 */
export async function loadWithoutGaps<T extends { id: string }>(
  load: LoadRows<T>,
  known: Set<string>,
  page: number,
  count: number,
): Promise<{ items: readonly T[]; isLast: boolean }> {
  const pages = [await load(page, count)];
  const isLast = pages[0]!.length < count;
  for (let before = page - 1; before >= DEFAULT_PAGE_NUMBER; before--) {
    const rows = await load(before, count);
    pages.unshift(rows);
    if (rows.some(({ id }) => known.has(id))) break;
  }
  const items = pages.flat();
  for (const { id } of items) known.add(id);
  return { items, isLast };
}
