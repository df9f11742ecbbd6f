import { watchReachability } from './watch';

export const reachability = watchReachability({
  // Browsers report a connection, but not whether the internet is reachable. Node reports neither.
  read: async () => ({ isConnected: globalThis.navigator?.onLine ?? true }),
  onChange(listener) {
    for (const event of ['online', 'offline']) globalThis.addEventListener?.(event, listener);
  },
});
