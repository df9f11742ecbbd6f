import { DEFAULT_PAGE_COUNT } from '@/core/utils/globalVariable';

/** Whether the server has more rows, seen by the list that it sent. */
export const hasMoreData = (list?: readonly unknown[] | null, ignoreEmpty = false) =>
  ignoreEmpty || (list?.length ?? 0) >= DEFAULT_PAGE_COUNT;

/** The same, seen by a list that grows in the store: the last fetch must have added a whole page. */
export const hasGrownByPage = (count: number, countBefore: number) =>
  count === DEFAULT_PAGE_COUNT || (count > DEFAULT_PAGE_COUNT && count - countBefore >= DEFAULT_PAGE_COUNT);
