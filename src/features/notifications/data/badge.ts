import i18n from '@/core/i18n/i18n';
import { reasonOf } from '@/core/network/failure';
import { appState } from '@/core/platform/appState';
import { atMost } from '@/core/platform/atMost';
import { localNotifications } from '@/core/platform/localNotifications';
import type { NotificationData } from '@/core/store/mainSlice';
import { clearAllNotifications } from './clearNotifications';

/** The id of the channel and of the one notification in it. */
const UNREAD_SUMMARY = 'unread_message_channel';

export const isUnreadSummary = (data: NotificationData) => data.summary === UNREAD_SUMMARY;

async function showBadgeNotification(count: number) {
  // A push can come before the person's language has been loaded.
  await i18n.ready;
  await localNotifications.createChannel({ id: UNREAD_SUMMARY, name: 'Unread Message Channel', importance: 'min' });
  await localNotifications.show({
    id: UNREAD_SUMMARY,
    channelId: UNREAD_SUMMARY,
    title: i18n.t('noti_unread_count_title'),
    body: i18n.t('noti_unread_count_content').format(count),
    data: { summary: UNREAD_SUMMARY },
  });
}

/** A slow update must not overwrite a later one, such as the 0 of a sign-out. */
const inTurn = atMost(1);

let lastCount: number | undefined;
/** Or by a sign-out. */
let isSetByPush = false;

/** Shows the count on the app's icon and in one notification. 0 also empties the tray. Never rejects. */
export function setBadgeCount(given: number): Promise<void> {
  const count = Number.isFinite(given) ? Math.max(0, Math.trunc(given)) : 0;
  lastCount = count;
  isSetByPush = true;
  return inTurn(async () => {
    await (count > 0 ? showBadgeNotification(count) : clearAllNotifications());
    await localNotifications.setBadge(count);
  }).catch(error => console.warn('CheckNotification: the badge could not be set', reasonOf(error)));
}

/**
 * The app's own total. It replaces what a push has set while the app was in the background, but only once the app is in
 * front again: a total that comes before then was counted earlier.
 */
export function showAppTotal(total: number) {
  if (isSetByPush && appState.current() !== 'active') return;
  if (total !== lastCount) void setBadgeCount(total);
  isSetByPush = false;
}
