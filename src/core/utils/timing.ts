import { interactions } from '@/core/platform/interactions';
import { latest } from './generation';

export const wait = (milliseconds: number) => new Promise<void>(resolve => setTimeout(resolve, milliseconds));

export async function waitHandle(callback?: () => void, delay = 1): Promise<void> {
  await wait(delay);
  callback?.();
}

/**
 * Runs the task after touches and animations have finished. It is dropped if the person signs out or the data is
 * cleared first, because it would write into the emptied storage.
 */
export function runWithoutBlock(task: () => void): void {
  const isWanted = latest();
  interactions.runAfter(() => {
    if (isWanted()) task();
  });
}

/** Stops waiting after `limit` milliseconds. The task itself is not cancelled. */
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

/** Checks first after one step, and last when the timeout is reached. */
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

/** A result that isn't accepted is retried at once, an error after a pause. */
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

/** Runs the batches in sequence and the items of a batch in parallel. Stops at the first error. */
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
