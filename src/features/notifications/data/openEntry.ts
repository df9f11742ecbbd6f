/*
 * Opens what a tapped entry is about, or explains with an alert, and then reports the entry as
 * read.
 */
import i18n from '@/core/i18n/i18n';
import { store } from '@/core/store/store';
import { showAlertDialog, showDevelopingAlert } from '@/core/utils/feedback';
import { NotificationState } from '../constants/notificationState';
import { NotiKeys } from '../constants/notiKeys';
import { isAboutMapPost } from '../functions/destination';
import { sendNotificationState, type NotificationEntry } from './notificationSlice';
import { getDestinationScreen, openDestination } from './openNotification';

/** A tap on a row of the notification list. */
export function openEntry({ id, message, is_read }: NotificationEntry) {
  // This may already show an alert itself when it finds no screen.
  const destination = getDestinationScreen(message);
  // Not awaited, so marking as read doesn't depend on the screen having opened.
  if (destination) void openDestination(destination);
  else if (message.type === NotiKeys.UPDATE_APP_VERSION) showAlertDialog({ title: i18n.t('title_app_version_latest') });
  else if (isAboutMapPost(message)) showDevelopingAlert();

  // Runs after every branch, even when nothing opened.
  if (!is_read) store.dispatch(sendNotificationState({ state: NotificationState.READ, id }));
}
