import { inArray } from 'drizzle-orm';
import type { PlannerDay } from '@/core/network/answers/planner';
import { database } from '@/core/storage/database/database';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { eventsSchema } from '@/core/storage/tables/tasks';
import { CalendarEventType } from '@/core/storage/tables/taskValues';
import { useStoredRecord } from '@/core/storage/useStoredValue';
import { getEventListByDateKey } from '@/features/planner/data/dayLists';
import { itemIdsOf } from '../functions/weekLayout';

/** What the planner has stored for a day, with its items in two sections. An id whose item isn't stored gives a gap. */
export function useEventDataByDate(date: string) {
  const [eventData] = useStoredRecord<PlannerDay>(getEventListByDateKey(date));
  const ids = itemIdsOf(eventData);
  const items = useLiveQuery(ids.length > 0 ? database.query(eventsSchema, inArray(eventsSchema.id, ids)) : undefined);

  const byId = new Map(items?.map(item => [item.id, item]));
  const itemsOf = (list: PlannerDay['tasks']) => list?.map(id => byId.get(id)) ?? [];
  return {
    eventData,
    eventDataList: [
      { id: CalendarEventType.TASK, data: itemsOf(eventData?.tasks) },
      { id: CalendarEventType.EVENT, data: itemsOf(eventData?.events) },
    ],
  };
}
