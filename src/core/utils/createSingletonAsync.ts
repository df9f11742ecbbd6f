/** The running calls, by key. */
const running = new Map<string, Promise<unknown>>();

/**
 * Whoever calls while a call of the same key is running gets that one's result. `force` starts a new one beside it, which
 * later callers then share.
 */
export function createSingletonAsync<T>(work: () => Promise<T>, key: string) {
  function call({ force = false } = {}): Promise<T> {
    const known = running.get(key) as Promise<T> | undefined;
    if (known && !force) return known;
    const own = work().finally(() => {
      if (running.get(key) === own) running.delete(key);
    });
    running.set(key, own);
    return own;
  }
  return Object.assign(call, {
    isRunning: () => running.has(key),
    /** The next call starts anew. A running one goes on. */
    reset: () => void running.delete(key),
  });
}
