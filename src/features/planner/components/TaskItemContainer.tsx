import type { TaskModel } from '@/core/storage/tables/tasks';
import { TaskItem, type TaskItemProps } from './TaskItem';

/** The row for a listed id, whose item may not be stored. An unchanged item stays the same object, and isn't drawn again. */
export function TaskItemContainer({ event, ...props }: Omit<TaskItemProps, 'task'> & { event?: TaskModel | null }) {
  return event?.id ? <TaskItem task={event} {...props} /> : null;
}
