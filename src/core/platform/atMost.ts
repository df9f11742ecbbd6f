/** Limits how many tasks run at once. The others wait in order. */
export function atMost(count: number) {
  const waiting: (() => void)[] = [];
  let running = 0;

  return async <T>(task: () => Promise<T>): Promise<T> => {
    if (running >= count) await new Promise<void>(resolve => void waiting.push(resolve));
    else running += 1;
    try {
      return await task();
    } finally {
      // Hand the slot straight to the next task.
      const next = waiting.shift();
      if (next) next();
      else running -= 1;
    }
  };
}
