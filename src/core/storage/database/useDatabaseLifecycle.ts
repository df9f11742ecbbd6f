import { useEffect, useState } from 'react';
import { databaseEvents } from './lifecycle';

/** `refreshKey` increments when local data has been cleared. Use it as a dependency to resubscribe. */
export function useDatabaseLifecycle(): { refreshKey: number } {
  const [refreshKey, setRefreshKey] = useState(0);
  useEffect(() => {
    const cleared = databaseEvents.clearCompleted$.subscribe(() => setRefreshKey(key => key + 1));
    return () => cleared.unsubscribe();
  }, []);
  return { refreshKey };
}
