import { useConst } from '@/core/utils/hooks/useConst';

const QUIET_TIME = 400;

/** For a moment after a press, what the search box reports belongs to the list that is gone. */
export function useSearchSelectAddress() {
  return useConst(() => {
    let ignoredUntil = 0;
    return {
      ignoreSearch: () => Date.now() < ignoredUntil,
      setIgnoreSearch() {
        ignoredUntil = Date.now() + QUIET_TIME;
      },
    };
  });
}
