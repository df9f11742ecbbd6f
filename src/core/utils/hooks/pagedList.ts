import { createStore } from 'zustand/vanilla';
import { latest } from '../generation';
import { DEFAULT_PAGE_COUNT, DEFAULT_PAGE_NUMBER } from '../globalVariable';
import { createPager } from '../pager';

/** One page of a server's list. Without `isLast` a page that isn't full is the last. */
export type Page<T> = readonly T[] | { items: readonly T[]; isLast: boolean };
export type LoadPage<T> = (page: number, count: number) => Promise<Page<T>>;

export interface PagedListState<T> {
  items: readonly T[];
  /** Which request is running. Rows stay visible during `refresh`. */
  loading: 'start' | 'more' | 'refresh' | undefined;
  /** The server has no more rows. */
  isEnd: boolean;
  /** The last request failed; the next one asks for the same page again. */
  hasFailed: boolean;
}

export interface PagedListOptions<T> {
  /** A row's unique id. */
  getId: (item: T) => unknown;
  pageSize?: number;
}

/** The rows of one list, loaded page by page. Components use it through `usePagedList`. */
export function createPagedList<T>({ getId, pageSize = DEFAULT_PAGE_COUNT }: PagedListOptions<T>) {
  const store = createStore<PagedListState<T>>(() => ({
    items: [],
    loading: 'start',
    isEnd: false,
    hasFailed: false,
  }));
  const pager = createPager(pageSize);
  let newestRequest = 0;

  /** Skips rows that the list has already: new rows on the server push old ones onto the next page. */
  function append(items: readonly T[], added: readonly T[]) {
    const known = new Set(items.map(getId));
    return [...items, ...added.filter(item => !known.has(getId(item)) && known.add(getId(item)))];
  }

  function take(answer: Page<T>, replaces: boolean) {
    const { items: added, isLast } = 'items' in answer ? answer : { items: answer, isLast: answer.length < pageSize };
    const before = replaces ? [] : store.getState().items;
    const items = append(before, added);
    store.setState({ items, isEnd: isLast || added.length === 0 });
    return { hasGrown: items.length > before.length, first: added.length > 0 ? getId(added[0]!) : undefined };
  }

  /**
   * Loads pages until the list has grown, because a list that stays the same doesn't report its end a second time.
   * Stops if two pages begin with the same row: that server ignores the page number.
   */
  async function read(load: LoadPage<T>, firstPage: number, startsOver: boolean, isWanted: () => boolean) {
    let replaces = startsOver;
    let firstBefore: unknown;
    for (let page: number | undefined = firstPage; page !== undefined; page = pager.next()) {
      const answer = await load(page, pageSize);
      if (!isWanted()) return;
      // Restart only now: if a refresh fails, the old rows stay and paging continues after them.
      if (replaces) pager.restart();
      const { hasGrown, first } = take(answer, replaces);
      if (first === firstBefore) store.setState({ isEnd: true });
      pager.arrive(!store.getState().isEnd);
      pager.setLoading(false);
      if (hasGrown) return;
      replaces = false;
      firstBefore = first;
    }
  }

  async function request(load: LoadPage<T>, loading: 'start' | 'more' | 'refresh', page = DEFAULT_PAGE_NUMBER) {
    const thisRequest = ++newestRequest;
    const isSameSession = latest();
    const isWanted = () => thisRequest === newestRequest && isSameSession();
    pager.setLoading(true);
    store.setState({ loading, hasFailed: false });
    try {
      await read(load, page, loading !== 'more', isWanted);
    } catch (error) {
      console.warn('A page of a list could not be loaded', String(error));
      if (isWanted()) store.setState({ hasFailed: true });
    }
    if (thisRequest !== newestRequest) return;
    pager.setLoading(false);
    store.setState({ loading: undefined });
  }

  return {
    store,
    start: (load: LoadPage<T>) => request(load, 'start'),
    refresh: (load: LoadPage<T>) => request(load, 'refresh'),
    async loadMore(load: LoadPage<T>) {
      const { loading, items } = store.getState();
      const page = loading ? undefined : pager.next();
      if (page === undefined) return;
      await (items.length > 0 ? request(load, 'more', page) : request(load, 'start'));
    },
    /** Applies a local change to the rows: an addition, an edit or a deletion. */
    changeItems(change: (items: readonly T[]) => readonly T[]) {
      const before = store.getState().items;
      const items = change(before);
      pager.noteDeleted(Math.max(0, before.length - items.length));
      store.setState({ items });
    },
  };
}
