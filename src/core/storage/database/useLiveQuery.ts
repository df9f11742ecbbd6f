import type { SQLiteTable } from 'drizzle-orm/sqlite-core';
import { useEffect, useState } from 'react';
import type { Row } from './columns';
import type { Query } from './query';
import { useDatabaseLifecycle } from './useDatabaseLifecycle';

/**
 * The rows of a query, kept current while the component is shown; undefined until they are read, and without
 * a query. A query that differs only in how many rows it takes keeps the rows on screen while it is read.
 */
export function useLiveQuery<T extends SQLiteTable>(
  query: Query<T> | undefined,
  columns?: readonly (keyof Row<T>)[],
): readonly Row<T>[] | undefined {
  const { refreshKey } = useDatabaseLifecycle();
  const [shown, setShown] = useState<{ listKey: string; rows: readonly Row<T>[] }>();
  const columnKey = columns?.join();

  useEffect(() => {
    const reading = query?.observe(columns).subscribe({
      next: rows => setShown({ listKey: query.listKey, rows }),
      error: (error: unknown) => console.debug('An observation of the database failed', error),
    });
    return () => reading?.unsubscribe();
    // Every drawing builds its query anew; the keys tell whether it asks for something else.
    // oxlint-disable-next-line react/exhaustive-deps
  }, [query?.key, columnKey, refreshKey]);

  return query && shown?.listKey === query.listKey ? shown.rows : undefined;
}
