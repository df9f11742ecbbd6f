import type { PlannerItem } from '@/core/network/answers/planner';
import { assignIfExists } from '@/core/storage/database/rows';
import { codecOf } from '@/core/storage/database/tableCodec';
import { eventsSchema, type TaskModel } from '@/core/storage/tables/tasks';

/** A found item as its row would be, for the components that draw rows. It may not be stored on this device. */
export function asTaskModel(item: PlannerItem): TaskModel {
  const row = { ...codecOf(eventsSchema).blank.row, id: item.id };
  assignIfExists(row, item, ['id', 'created_at', 'updated_at']);
  return row;
}
