let last: Promise<unknown> = Promise.resolve();

/** Starts a task when the one before has ended, well or badly. */
export function inTurn<T>(task: () => Promise<T>): Promise<T> {
  const result = last.then(task);
  last = result.catch(() => {});
  return result;
}
