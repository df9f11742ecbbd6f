import type { PlannerWatcher } from '@/core/network/answers/planner';
import { isMe } from '@/core/storage/signInKeys';
import { EventWatcherStatus, type TaskModel } from '@/core/storage/tables/tasks';
import { getInt } from '@/core/utils/values';

type Watched = Pick<TaskModel, 'watchers_data'>;

/** The invitation of the person at this device. */
export const ownInvitation = ({ watchers_data }: Watched): PlannerWatcher | undefined =>
  watchers_data.watchers?.find(({ user }) => isMe(user?.id));

export const isInvited = (item: Watched) => ownInvitation(item)?.status === EventWatcherStatus.PENDING;

/** Somebody who was invited takes part once they have accepted. */
export function canChangeStatus(item: Watched) {
  const invitation = ownInvitation(item);
  return !invitation || invitation.status === EventWatcherStatus.ACCEPTED;
}

/** Some back-ends send the number as a text. */
export const overdueDaysOf = ({ overdue_days }: { overdue_days: unknown }) => Math.max(getInt(overdue_days), 0);
