import type { SQLiteTable } from 'drizzle-orm/sqlite-core';
import { useEffect, useState } from 'react';
import { startWith, switchMap } from 'rxjs';
import type { Row } from './columns';
import { databaseEvents } from './lifecycle';
import type { Query } from './query';

/**
 * The rows of a query, kept current while the component is shown, through a clearing of local data too.
 * Undefined until they are read, and without a query. While a wider or narrower window on the same list is
 * read, the rows on screen stay. With `columns`, only changes of these columns count.
 */
export function useLiveQuery<T extends SQLiteTable>(
  query: Query<T> | undefined,
  columns?: readonly (keyof Row<T> & string)[],
): readonly Row<T>[] | undefined {
  // Every drawing builds its query anew; only its key tells whether it asks for something else.
  const [asked, setAsked] = useState(query);
  if (asked?.key !== query?.key) setAsked(query);
  const columnNames = columns?.join();
  const [shown, setShown] = useState<{ listKey: string; rows: readonly Row<T>[] }>();

  useEffect(() => {
    if (!asked) return undefined;
    const watched = columnNames?.split(',') as (keyof Row<T>)[] | undefined;
    const reading = databaseEvents.clearCompleted$
      .pipe(
        startWith(undefined),
        switchMap(() => asked.observe(watched)),
      )
      .subscribe({
        next: rows => setShown({ listKey: asked.listKey, rows }),
        error: (error: unknown) => console.debug(`An observation of the database failed. ${String(error)}`),
      });
    return () => reading.unsubscribe();
  }, [asked, columnNames]);

  return query && shown?.listKey === query.listKey ? shown.rows : undefined;
}
