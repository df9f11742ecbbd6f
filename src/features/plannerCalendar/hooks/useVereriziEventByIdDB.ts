import { inArray } from 'drizzle-orm';
import { map } from 'rxjs/internal/operators/map';
import { database } from '@/core/storage/database/database';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { eventsSchema, type TaskModel } from '@/core/storage/tables/tasks';
import { candidatesOf, type DayLists } from '../functions/weekLayout';

const byId = <Item extends { id: string }>(items: readonly Item[]) => new Map(items.map(item => [item.id, item]));
const NONE: ReadonlyMap<string, TaskModel> = new Map();

/** The stored items that can be drawn in a week. Undefined until they have been read. */
export function useVereriziEventByIdDB(lists: DayLists): ReadonlyMap<string, TaskModel> | undefined {
  const ids = [...new Set(Object.values(lists).flatMap(candidatesOf))];
  const query = ids.length > 0 ? database.query(eventsSchema, inArray(eventsSchema.id, ids)) : undefined;
  const items = useLiveQuery(
    query && {
      key: query.key,
      // Each week has its own caller. The items of before stay until those that a new list names have been read.
      listKey: 'week',
      observe: () => query.observe().pipe(map(byId)),
    },
  );
  return query ? items : NONE;
}
