import { interactions } from '@/core/platform/interactions';
import { latest } from './generation';

export const wait = (milliseconds: number) => new Promise<void>(resolve => setTimeout(resolve, milliseconds));

export async function waitHandle(callback?: () => void, delay = 1): Promise<void> {
  await wait(delay);
  callback?.();
}

/**
 * Runs the task once touches and animations leave room for it, for work that need not hold up a screen. If somebody
 * signs out or the data is cleared before, the task is dropped: it would write into what has just been emptied.
 */
export function runWithoutBlock(task: () => void): void {
  const isWanted = latest();
  interactions.runAfter(() => {
    if (isWanted()) task();
  });
}

/** The task itself goes on when its time is over. */
export function runWithTimeout<T>(task: Promise<T>, limit: number): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error(`Timeout after ${limit}ms`)), limit);
    task.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}

interface ConditionOptions {
  timeout?: number;
  stepInterval?: number;
  onSuccess: () => void;
  onTimeout?: () => void;
}

/** Looks for the first time after one step, and for the last time when the time is over. */
export function waitForConditionWithTimeoutCallback(
  condition: () => boolean,
  { timeout = 2000, stepInterval = 200, onSuccess, onTimeout }: ConditionOptions,
): void {
  const stop = () => {
    clearInterval(steps);
    clearTimeout(end);
  };
  const steps = setInterval(() => {
    if (!condition()) return;
    stop();
    onSuccess();
  }, stepInterval);
  const end = setTimeout(() => {
    stop();
    if (condition()) onSuccess();
    else onTimeout?.();
  }, timeout);
}

export const waitForConditionWithTimeout = (condition: () => boolean, timeout = 2000, stepInterval = 200) =>
  new Promise<void>((resolve, reject) => {
    waitForConditionWithTimeoutCallback(condition, {
      timeout,
      stepInterval,
      onSuccess: resolve,
      onTimeout: () => reject(new Error('Timeout: Condition not met within the specified time')),
    });
  });

/** A refused result is tried again at once, a failure after a pause. */
export async function withRetry<T>(
  operation: () => Promise<T>,
  attempts = 5,
  pause = 1000,
  accept?: (result: T, error: undefined, attempt: number) => boolean,
): Promise<T> {
  for (let attempt = 0; attempt < attempts; attempt++) {
    try {
      const result = await operation();
      if (!accept || accept(result, undefined, attempt)) return result;
    } catch {
      console.log(`CheckRetry: attempt ${attempt + 1} failed`);
      if (attempt === attempts - 1) throw new Error('Maximum retries reached.');
      await wait(pause);
    }
  }
  throw new Error('Unexpected: This line should not be reached.');
}

/** One batch after the other; the items of a batch run side by side. The first failure ends it. */
export async function processQueue<T>(
  items: readonly T[],
  batchSize: number,
  worker: (item: T, index: number, batch: T[]) => unknown,
  pause = 0,
): Promise<void> {
  for (let start = 0; start < items.length; start += batchSize) {
    await Promise.all(
      items.slice(start, start + batchSize).map(async (item, index, batch) => worker(item, index, batch)),
    );
    if (pause > 0) await wait(pause);
  }
}
