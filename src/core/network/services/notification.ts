import type { NotificationBadgeAnswer, NotificationListAnswer } from '../answers/notifications';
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

export class NotificationApisImpl extends Service {
  registerNotification = this.post(NotificationPath.DEVICE_REGISTER_NOTIFICATION);
  fetchNotifications = this.post<object, NotificationListAnswer>(NotificationPath.MESSAGE_GET);
  sendReceivedNotification = this.post(NotificationPath.MESSAGE_RECEIVED);
  sendSeenNotification = this.post(NotificationPath.MESSAGE_SEEN);
  sendReadNotification = this.post(NotificationPath.MESSAGE_READ);
  fetchNotificationBadge = this.call<NotificationBadgeAnswer>(NotificationPath.MESSAGE_BADGE);
  sendReadAllNotifications = this.call(NotificationPath.MESSAGE_READ_ALL);
}
