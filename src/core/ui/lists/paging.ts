import { DEFAULT_PAGE_COUNT } from '@/core/utils/globalVariable';

/** Whether the server may have more rows, judging by the size of its last page. */
export const hasMoreData = (list?: readonly unknown[] | null, ignoreEmpty = false) =>
  ignoreEmpty || (list?.length ?? 0) >= DEFAULT_PAGE_COUNT;

/** The same for a list accumulated in the store: the last fetch must have added a full page. */
export const hasGrownByPage = (count: number, countBefore: number) =>
  count === DEFAULT_PAGE_COUNT || (count > DEFAULT_PAGE_COUNT && count - countBefore >= DEFAULT_PAGE_COUNT);
