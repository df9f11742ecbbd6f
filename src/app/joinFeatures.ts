/** The app without its screens: the store, and the work of every feature. Simulated clients start the same way. */
import '@/core/storage/tables/schema';
import type { Feature, Work } from '@/core/feature';
import { registerJobQueue } from '@/core/network/jobs/registerJobQueue';
import { queueResendJobs, registerResends } from '@/core/network/jobs/resendJobs';
import { ConnectionState, featureListeners, getConnectionState, onReconnected } from '@/core/network/socket/connection';
import { registerStore } from '@/core/store/store';
import type { Watcher } from '@/core/store/watchers';
import { laterCode } from '@/core/utils/laterCode';
import { rootSaga } from './rootSaga';
import { createAppStore } from './store';

const watchersOf = (works: Work[]) => works.flatMap(({ watchers = [] }) => watchers);

function register({ setUp, socketListeners, resends, catchUp }: Work) {
  setUp?.();
  if (socketListeners) featureListeners.add(socketListeners);
  if (catchUp) onReconnected(catchUp);
  if (!resends) return;
  registerResends(resends);
  registerJobQueue();
  if (getConnectionState() === ConnectionState.REGISTERED) queueResendJobs(resends);
}

/** Call once. Creates the store and starts what the features need at start; `joinLaterWork` does the rest. */
export function joinFeatures(features: readonly Feature[]) {
  const atStart = features.flatMap(feature => feature.atStart ?? []);
  const later = laterCode(() => Promise.all(features.flatMap(feature => feature.later?.() ?? [])));

  const { store, workers } = createAppStore();
  registerStore(store);
  let startWatchers: (watchers: Watcher[]) => void;
  workers.run(rootSaga, watchersOf(atStart), new Promise(resolve => (startWatchers = resolve)));
  atStart.forEach(register);

  const stopKeepingEvents = featureListeners.keepEvents();
  const stopWaiting = later.state.subscribe(({ value: works }) => {
    if (!works) return;
    stopWaiting();
    startWatchers(watchersOf(works));
    works.forEach(register);
    stopKeepingEvents();
  });

  /** Rejects if the code can't be loaded. It may be called any number of times. */
  const joinLaterWork = async () => void (await later.load());
  return { store, joinLaterWork };
}
