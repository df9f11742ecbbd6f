import { localNotifications } from '@/core/platform/localNotifications';

const logFailure = (error: unknown) => console.warn('CheckNotification: notifications could not be removed', error);

export const clearAllNotifications = () => localNotifications.cancelAll().catch(logFailure);

async function cancelOfGroup(groupId: string, isMeant: (messageId: number) => boolean) {
  const displayed = await localNotifications.displayed();
  const found = displayed.filter(
    ({ data }) => data.group_id === groupId && (!data.message_id || isMeant(Number(data.message_id))),
  );
  await localNotifications.cancel(found.map(({ id }) => id));
}

/**
 * Removes a chat's notifications from the tray, in the background: all, or those of certain messages. One that doesn't
 * name its message may be of any.
 */
export function clearNotificationsByGroupId(groupId: string, isMeant = (_messageId: number) => true): void {
  if (groupId) cancelOfGroup(groupId, isMeant).catch(logFailure);
}
