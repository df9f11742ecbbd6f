import { runWatchers, type Watcher } from '@/core/store/watchers';
import { accountWatchers } from '@/features/account/data/workers';
import { customerWatchers } from '@/features/commerce/data/customerWorkers';
import { notificationWatchers } from '@/features/notifications/data/workers';

/** The watchers of every feature, in the order in which they start. */
const watchers: readonly Watcher[] = [...accountWatchers, ...customerWatchers, ...notificationWatchers];

export function* rootSaga(): Generator {
  yield* runWatchers(watchers);
}
