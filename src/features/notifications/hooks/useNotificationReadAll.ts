/*
 * Marks everything as read, on the server first and in the store once that has succeeded.
 */
import { asFailure } from '@/core/network/failure';
import { notificationApis } from '@/core/network/services/registry';
import { store } from '@/core/store/store';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { readAllNotificationSuccess } from '../data/notificationSlice';
import { noteReading } from '../data/workers';

async function readAllNotification(): Promise<void> {
  const isWanted = latest();
  try {
    await notificationApis.sendReadAllNotifications();
    // A page asked for before this moment is fetched again, since it may still show entries as
    // unread.
    noteReading();
    if (isWanted()) store.dispatch(readAllNotificationSuccess());
  } catch (error) {
    if (isWanted()) showError(asFailure(error).message);
  }
}

export const useNotificationReadAll = () => ({ readAllNotification });
