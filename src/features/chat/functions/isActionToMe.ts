import { isMe } from '@/core/storage/signInKeys';

/** Whether the person is among those whom a change of a group is about. */
export const isActionToMe = (userIds: readonly string[] | null | undefined) => !!userIds?.some(isMe);
