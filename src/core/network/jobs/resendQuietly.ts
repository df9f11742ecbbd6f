import { reasonOf } from '../failure';
import { resendLater } from './resendJobs';

/** Only logs a failure: the other items must still be sent, and this one stays stored and is sent again later. */
export async function resendQuietly(send: () => Promise<unknown>) {
  try {
    await send();
  } catch (error) {
    console.warn('CheckQueue', 'Sending again failed', reasonOf(error));
    resendLater(error);
  }
}

/** Sends all items at the same time and waits for all of them. */
export async function resendAll<Item>(items: readonly Item[], send: (item: Item) => Promise<unknown>) {
  await Promise.all(items.map(item => resendQuietly(() => send(item))));
}
