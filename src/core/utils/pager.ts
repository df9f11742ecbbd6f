import { DEFAULT_PAGE_COUNT, DEFAULT_PAGE_NUMBER } from './globalVariable';

/** Decides which page of a server's list to request next. `usePagedList` and `MyPagedList` both page through it. */
export function createPager(pageSize = DEFAULT_PAGE_COUNT) {
  let loadedPage = DEFAULT_PAGE_NUMBER;
  let requestedPage: number | undefined = DEFAULT_PAGE_NUMBER;
  let hasMore = true;
  let isLoading = false;
  let deletedRows = 0;

  return {
    /** The list holds only its first page again. */
    restart() {
      loadedPage = DEFAULT_PAGE_NUMBER;
      requestedPage = DEFAULT_PAGE_NUMBER;
      hasMore = true;
    },

    /**
     * The page to request now; undefined while a request is running or when there are no more pages. A page that
     * didn't arrive is requested again.
     */
    next() {
      if (isLoading || !hasMore) return undefined;
      loadedPage = Math.max(DEFAULT_PAGE_NUMBER - 1, loadedPage - Math.ceil(deletedRows / pageSize));
      deletedRows = 0;
      isLoading = true;
      requestedPage = loadedPage + 1;
      return requestedPage;
    },

    /** The rows of the requested page are in the list. */
    arrive(mayHaveMore: boolean) {
      loadedPage = requestedPage ?? loadedPage;
      requestedPage = undefined;
      hasMore = mayHaveMore;
    },

    /** Deleting rows moves later rows up onto pages that were already loaded, so `next` steps back to get them. */
    noteDeleted: (count: number) => void (deletedRows += count),

    setHasMore: (value: boolean) => void (hasMore = value),
    /** Must be set to false after every request, failed or not. */
    setLoading: (value: boolean) => void (isLoading = value),
    /** The page whose rows have yet to arrive. */
    getAwaitedPage: () => requestedPage,
    isAwaitingLaterPage: () => isLoading && requestedPage !== undefined && requestedPage > DEFAULT_PAGE_NUMBER,
  };
}
