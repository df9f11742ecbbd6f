import { reasonOf } from '../failure';
import { resendLater } from './resendJobs';

/**
 * Never rejects: the other items must still be sent, and this one stays stored and is sent again later. Resolves to the
 * failure, for whoever must tell the person that it would fail each time.
 */
export async function resendQuietly(send: () => Promise<unknown>): Promise<unknown> {
  try {
    await send();
    return undefined;
  } catch (error) {
    console.warn('CheckQueue', 'Sending again failed', reasonOf(error));
    resendLater(error);
    return error;
  }
}

/** Sends all items at the same time and waits for all of them. */
export async function resendAll<Item>(items: readonly Item[], send: (item: Item) => Promise<unknown>) {
  await Promise.all(items.map(item => resendQuietly(() => send(item))));
}
