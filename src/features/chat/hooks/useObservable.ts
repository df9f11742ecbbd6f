import { useState } from 'react';
import type { Observable } from 'rxjs';
import { useDatabaseLifecycle } from '@/core/storage/database/useDatabaseLifecycle';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';

/**
 * The newest value of what `observe` follows while the component is shown; nothing until it comes. `key` says what is
 * followed: another one begins anew, and so does clearing the data. With `keeps`, the old value stays until then.
 */
export function useObservable<T>(key: string | undefined, observe: () => Observable<T>, keeps = key): T | undefined {
  const { refreshKey } = useDatabaseLifecycle();
  const [shown, setShown] = useState<{ keeps: string | undefined; value: T }>();

  useWatchedEffect(() => {
    if (key === undefined) return undefined;
    const reading = observe().subscribe({
      next: value => setShown({ keeps, value }),
      error: (error: unknown) => console.debug('CheckChat: an observation failed', error),
    });
    return () => reading.unsubscribe();
  }, [key, refreshKey]);

  return key !== undefined && shown?.keeps === keeps ? shown?.value : undefined;
}
