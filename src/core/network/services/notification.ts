/*
 * Registers the device for notifications, tells the back-end which messages were received, seen or
 * read, and fetches the message list and its badge. A path goes into the inherited `post` or
 * `call`, and `answers` names the expected shape, or `unread` where this class declares none.
 */
import type { FetchMark } from '@/core/storage/settings';
import { NotificationBadgeAnswer, NotificationListAnswer } from '../answers/notifications';
import { unread } from '../shapes';
import { Service } from './Service';

export const NotificationPath = {
  DEVICE_REGISTER_NOTIFICATION: 'device/register',
  MESSAGE_GET: 'message/get',
  MESSAGE_RECEIVED: 'message/received',
  MESSAGE_SEEN: 'message/seen',
  MESSAGE_READ: 'message/read',
  MESSAGE_BADGE: 'message/unseen-badge',
  MESSAGE_READ_ALL: 'message/read-all',
} as const;

/** With `latest_date`, everything newer is returned and the page is ignored. */
type Page = { page_number: number; page_count: number; latest_date?: FetchMark };

export class NotificationApisImpl extends Service {
  registerNotification = this.post<{ did: string; pid: string }>(NotificationPath.DEVICE_REGISTER_NOTIFICATION).answers(
    unread,
  );
  fetchNotifications = this.post<Page>(NotificationPath.MESSAGE_GET).answers(NotificationListAnswer);
  /**
   * This report goes by `noti_key`, whereas `sendReadNotification` goes by `message_id`; one can't
   * stand in for the other.
   */
  sendReceivedNotification = this.post<{ noti_key?: string }>(NotificationPath.MESSAGE_RECEIVED).answers(unread);
  /**
   * `Record<never, never>` declares no fields: the caller passes `{}`, and no single message is
   * named.
   */
  sendSeenNotification = this.post<Record<never, never>>(NotificationPath.MESSAGE_SEEN).answers(unread);
  sendReadNotification = this.post<{ message_id?: string }>(NotificationPath.MESSAGE_READ).answers(unread);
  fetchNotificationBadge = this.call(NotificationPath.MESSAGE_BADGE).answers(NotificationBadgeAnswer);
  sendReadAllNotifications = this.call(NotificationPath.MESSAGE_READ_ALL).answers(unread);
}
