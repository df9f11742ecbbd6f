import { DEFAULT_PAGE_COUNT, DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';

/** Whether the server may have more rows, judging by the size of its last page. */
export const hasMoreData = (list?: readonly unknown[] | null, ignoreEmpty = false) =>
  ignoreEmpty || (list?.length ?? 0) >= DEFAULT_PAGE_COUNT;

/** The same for a list accumulated in the store: the last fetch must have added a full page. */
export const hasGrownByPage = (count: number, countBefore: number) =>
  count === DEFAULT_PAGE_COUNT || (count > DEFAULT_PAGE_COUNT && count - countBefore >= DEFAULT_PAGE_COUNT);

interface Row {
  id?: unknown;
}

/**
 * Whether more rows may come after those of a list in the store, now that it has changed; undefined if the change says
 * nothing of that. Rows are also added, changed and removed while no page is due, and those must not end the paging.
 */
export function mayHaveMore(rows: readonly Row[], before: readonly Row[], awaitedPage?: number): boolean | undefined {
  if (awaitedPage === DEFAULT_PAGE_NUMBER) return hasMoreData(rows);
  if (rows.length !== before.length && hasGrownByPage(rows.length, before.length)) return true;
  if (awaitedPage === undefined) return undefined;
  const isShortPage = rows.length > before.length && rows.at(-1)?.id !== before.at(-1)?.id;
  const isEmptyPage = rows.length === before.length && rows.every((row, i) => row === before[i]);
  return isShortPage || isEmptyPage ? false : undefined;
}
