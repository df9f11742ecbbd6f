import type { PlannerItem } from '@/core/network/answers/planner';
import { VereriziEventStatusType } from '@/core/storage/tables/tasks';
import { CalendarEventType, EventRepeatType } from '@/core/storage/tables/taskValues';

export const isTaskType = (eventType: string | null | undefined) => eventType === CalendarEventType.TASK;

export const isDone = ({ status }: { status?: { type?: string | null } | null }) =>
  status?.type === VereriziEventStatusType.DONE;

export const isRepeating = ({ repeat_type }: Pick<PlannerItem, 'repeat_type'>) =>
  !!repeat_type && repeat_type !== EventRepeatType.CANNOT_REPEAT;

/** The id of the series' head; a single item's own id. */
export const seriesIdOf = ({ id, parent_id }: Pick<PlannerItem, 'id' | 'parent_id'>) => parent_id || id;
