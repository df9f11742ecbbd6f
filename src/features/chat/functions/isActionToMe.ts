import { isMe } from '@/core/storage/signInKeys';

/** Whether a group change, such as a removal, affects the signed-in person. */
export const isActionToMe = (userIds: readonly string[] | null | undefined) => !!userIds?.some(isMe);
