import { useEffect, useEffectEvent, useState } from 'react';
import type { Observable } from 'rxjs';
import { peek, sameEntries } from './liveQueries';
import { useDatabaseLifecycle } from './useDatabaseLifecycle';

/**
 * Something that can be observed in the database: a `Query`, or several of them joined. It may be rebuilt on every
 * render.
 */
export interface LiveQuery<T> {
  /** The hook subscribes again only when this or the list changes. */
  key: string;
  /** Equal for windows on the same list: the old value is then kept until the new one is read. */
  listKey?: string;
  observe(): Observable<T>;
}

const isSame = (a: unknown, b: unknown) => a === b || (Array.isArray(a) && Array.isArray(b) && sameEntries(a, b));

/**
 * The current value of a query while the component is mounted, also after local data has been cleared. Undefined until
 * the first read, and without a query. A component that mounts while the query is observed elsewhere has its value from
 * the first render on.
 */
export function useLiveQuery<T>(query: LiveQuery<T> | undefined): T | undefined {
  const { refreshKey } = useDatabaseLifecycle();
  // Rows from before local data was cleared are not shown while the new ones are read.
  const listKey = `${refreshKey} ${query?.listKey ?? query?.key}`;
  const [shown, setShown] = useState<{ listKey: string; value: T } | undefined>(() => {
    const value = query && peek(() => query.observe());
    return value === undefined ? undefined : { listKey, value };
  });

  const observe = useEffectEvent(() => {
    const subscription = query?.observe().subscribe({
      next: value =>
        setShown(before => (before?.listKey === listKey && isSame(before.value, value) ? before : { listKey, value })),
      error: (error: unknown) => console.debug(`An observation of the database failed. ${String(error)}`),
    });
    return () => subscription?.unsubscribe();
  });
  useEffect(() => observe(), [query?.key, listKey]);

  return query && shown?.listKey === listKey ? shown.value : undefined;
}
