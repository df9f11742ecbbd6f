const queues = new Map<string, Promise<unknown>>();

/** Runs `work` once everything queued earlier under the same key has ended, whether it succeeded or not. */
export function inTurn<T>(key: string, work: () => Promise<T>): Promise<T> {
  const own = (queues.get(key) ?? Promise.resolve()).then(work);
  const end = own
    .catch(() => {})
    .then(() => {
      if (queues.get(key) === end) queues.delete(key);
    });
  queues.set(key, end);
  return own;
}
