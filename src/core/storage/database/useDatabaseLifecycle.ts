import { useEffect, useState } from 'react';
import { databaseEvents } from './lifecycle';

/** A number that rises when local data has been cleared: what observes the database begins anew with it. */
export function useDatabaseLifecycle(): { refreshKey: number } {
  const [refreshKey, setRefreshKey] = useState(0);
  useEffect(() => {
    const cleared = databaseEvents.clearCompleted$.subscribe(() => setRefreshKey(key => key + 1));
    return () => cleared.unsubscribe();
  }, []);
  return { refreshKey };
}
