import { watchReachability } from './watch';

export const reachability = watchReachability({
  // A browser knows whether there is a network, not where it leads. Node knows neither.
  read: async () => ({ isConnected: globalThis.navigator?.onLine ?? true }),
  onChange(listener) {
    for (const event of ['online', 'offline']) globalThis.addEventListener?.(event, listener);
  },
});
