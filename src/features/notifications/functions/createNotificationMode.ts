import type { NotificationRecord, PushData } from '@/core/network/answers/notifications';
import type { PushMessage } from '@/core/platform/pushMessages/types';
import { getNowISO } from '@/core/utils/dates';

/** A push whose data has been decoded. */
export type PushPayload = Pick<PushMessage, 'notification'> & { data: PushData };

/** The list entry for a push. The server lists the same notification under the same id. */
export const createNotificationMode = ({ notification, data }: PushPayload): NotificationRecord => ({
  id: data.noti_key ?? '',
  title: notification?.title,
  body: notification?.body,
  is_seen: false,
  is_read: false,
  created_at: getNowISO(),
  thumbnail: data.thumbnail,
  message: { ...data },
});
