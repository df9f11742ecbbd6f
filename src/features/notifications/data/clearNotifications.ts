import { localNotifications } from '@/core/platform/localNotifications';

const logFailure = (error: unknown) => console.warn('CheckNotification: notifications could not be removed', error);

export const clearAllNotifications = () => localNotifications.cancelAll().catch(logFailure);

async function cancelOfGroup(groupId: string) {
  const displayed = await localNotifications.displayed();
  await localNotifications.cancel(displayed.filter(({ data }) => data.group_id === groupId).map(({ id }) => id));
}

/** Removes a chat's notifications from the tray, in the background. */
export function clearNotificationsByGroupId(groupId: string): void {
  if (groupId) cancelOfGroup(groupId).catch(logFailure);
}
