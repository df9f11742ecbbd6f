import { createStore } from 'zustand/vanilla';
import { latest } from '../generation';
import { DEFAULT_PAGE_COUNT, DEFAULT_PAGE_NUMBER } from '../globalVariable';

/** One page of a server's list. Without `isLast` a page that isn't full is the last. */
export type Page<T> = readonly T[] | { items: readonly T[]; isLast: boolean };
export type LoadPage<T> = (page: number, count: number) => Promise<Page<T>>;

export interface PagedListState<T> {
  items: readonly T[];
  /** Which answer is being waited for. Rows stay in view during `refresh`. */
  loading: 'start' | 'more' | 'refresh' | undefined;
  /** The server has no more rows. */
  isEnd: boolean;
  /** The last call failed; the next one asks for the same page again. */
  hasFailed: boolean;
}

export interface PagedListOptions<T> {
  /** What tells a row from every other. */
  getId: (item: T) => unknown;
  pageSize?: number;
}

/** The rows of one list, page by page. `usePagedList` is its form for components. */
export function createPagedList<T>({ getId, pageSize = DEFAULT_PAGE_COUNT }: PagedListOptions<T>) {
  const store = createStore<PagedListState<T>>(() => ({
    items: [],
    loading: 'start',
    isEnd: false,
    hasFailed: false,
  }));
  let nextPage = DEFAULT_PAGE_NUMBER;
  let newestQuestion = 0;
  /** Rows that went since the last question. Those after them have moved up, onto pages that were read already. */
  let deletedRows = 0;

  /** Rows that moved on to the next page while people were reading are there already. */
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

  /** Where to read on. After deletions that is a page that was read before. */
  function pageToRead() {
    nextPage = Math.max(DEFAULT_PAGE_NUMBER, nextPage - Math.ceil(deletedRows / pageSize));
    deletedRows = 0;
    return nextPage;
  }

  /**
   * Reads on until the list has grown: nobody scrolls to the end of an unchanged list again to ask for more. A server
   * that knows no pages and gives the same rows for each must not keep this going for ever.
   */
  async function read(load: LoadPage<T>, startsOver: boolean, isWanted: () => boolean) {
    let replaces = startsOver;
    let page = startsOver ? DEFAULT_PAGE_NUMBER : pageToRead();
    // They still count if starting over fails, and the old rows stay.
    const deletedBefore = deletedRows;
    let firstBefore: unknown;
    for (; ; page += 1) {
      const answer = await load(page, pageSize);
      if (!isWanted()) return;
      nextPage = page + 1;
      if (replaces) deletedRows -= deletedBefore;
      const { hasGrown, first } = take(answer, replaces);
      if (first === firstBefore) store.setState({ isEnd: true });
      if (hasGrown || store.getState().isEnd) return;
      replaces = false;
      firstBefore = first;
    }
  }

  async function ask(load: LoadPage<T>, loading: 'start' | 'more' | 'refresh') {
    const question = ++newestQuestion;
    const isFromNow = latest();
    const isWanted = () => question === newestQuestion && isFromNow();
    store.setState({ loading, hasFailed: false });
    try {
      await read(load, loading !== 'more', isWanted);
    } catch (error) {
      console.warn('A page of a list could not be loaded', String(error));
      if (isWanted()) store.setState({ hasFailed: true });
    }
    if (question === newestQuestion) store.setState({ loading: undefined });
  }

  return {
    store,
    start: (load: LoadPage<T>) => ask(load, 'start'),
    refresh: (load: LoadPage<T>) => ask(load, 'refresh'),
    async loadMore(load: LoadPage<T>) {
      const { loading, isEnd, items } = store.getState();
      if (!loading && !isEnd) await ask(load, items.length > 0 ? 'more' : 'start');
    },
    /** For what happens to rows on this device: a new one, a change, a deletion. */
    changeItems(change: (items: readonly T[]) => readonly T[]) {
      const before = store.getState().items;
      const items = change(before);
      deletedRows += Math.max(0, before.length - items.length);
      store.setState({ items });
    },
  };
}
