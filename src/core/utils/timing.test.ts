import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { nextGeneration } from './generation';
import {
  processQueue,
  runWithoutBlock,
  runWithTimeout,
  wait,
  waitForConditionWithTimeout,
  waitForConditionWithTimeoutCallback,
  waitHandle,
  withRetry,
} from './timing';

beforeEach(() => vi.useFakeTimers({ now: 0 }));
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** The promise's result or error, and the milliseconds it took. */
async function outcome(promise: Promise<unknown>): Promise<[unknown, number]> {
  const ended = promise.then(
    value => [value, Date.now()] as [unknown, number],
    (error: Error) => [error.message, Date.now()] as [unknown, number],
  );
  await vi.runAllTimersAsync();
  return ended;
}

describe('deferred work', () => {
  test('runs in its order, also while an animation never ends', () => {
    vi.stubGlobal('requestIdleCallback', () => 1);
    vi.stubGlobal('cancelIdleCallback', () => {});
    const done: number[] = [];
    for (const task of [1, 2, 3]) runWithoutBlock(() => done.push(task));
    expect(done).toEqual([]);
    vi.advanceTimersByTime(1000);
    expect(done).toEqual([1, 2, 3]);
  });

  test('from before a sign-out never writes after it', () => {
    const save = vi.fn();
    runWithoutBlock(save);
    nextGeneration();
    vi.runAllTimers();
    expect(save).not.toHaveBeenCalled();
  });
});

describe('waiting for a condition', () => {
  const after = (milliseconds: number) => () => Date.now() >= milliseconds;
  const late = 'Timeout: Condition not met within the specified time';

  test.each([
    ['holds already: seen after one step', after(0), [undefined, 200]],
    ['holds shortly before the limit', after(1900), [undefined, 2000]],
    ['holds too late', after(2001), [late, 2000]],
  ])('%s', async (_, condition, expected) => {
    expect(await outcome(waitForConditionWithTimeout(condition))).toEqual(expected);
  });

  test('a timeout that is no multiple of the step still checks once more', async () => {
    expect(await outcome(waitForConditionWithTimeout(after(250), 300))).toEqual([undefined, 300]);
  });

  test('calls back exactly once', () => {
    const [onSuccess, onTimeout] = [vi.fn(), vi.fn()];
    waitForConditionWithTimeoutCallback(after(400), { onSuccess, onTimeout });
    vi.advanceTimersByTime(10_000);
    expect([onSuccess.mock.calls.length, onTimeout.mock.calls.length]).toEqual([1, 0]);
    waitForConditionWithTimeoutCallback(() => false, { onSuccess });
    vi.advanceTimersByTime(10_000);
    expect(onSuccess).toHaveBeenCalledTimes(1);
  });
});

describe('trying again', () => {
  const failing = (times: number) => {
    let calls = 0;
    return vi.fn(async () => {
      if (++calls <= times) throw new Error('no');
      return calls;
    });
  };
  const unexpected = 'Unexpected: This line should not be reached.';

  test.each([
    ['works at the third attempt', failing(2), undefined, undefined, [3, 2000], 3],
    ['always fails', failing(99), undefined, undefined, ['Maximum retries reached.', 4000], 5],
    ['is always refused: no pause between', failing(0), undefined, () => false, [unexpected, 0], 5],
    ['no attempts', failing(0), 0, undefined, [unexpected, 0], 0],
    ['accepted by its result', failing(0), undefined, (result: number) => result === 2, [2, 0], 2],
  ])('%s', async (_, operation, attempts, accept, expected, calls) => {
    vi.spyOn(console, 'log').mockImplementation(() => {});
    expect(await outcome(withRetry(operation, attempts, undefined, accept))).toEqual(expected);
    expect(operation).toHaveBeenCalledTimes(calls);
  });
});

test('a running task gets a limit, and leaves no failure behind when it was in time', async () => {
  expect(await outcome(runWithTimeout(wait(50), 100))).toEqual([undefined, 50]);
  expect((await outcome(runWithTimeout(wait(500), 100)))[0]).toBe('Timeout after 100ms');
  expect(await outcome(runWithTimeout(Promise.reject(new Error('own')), 100))).toContain('own');
});

test('waitHandle runs what it was given after the delay', async () => {
  const callback = vi.fn();
  const [, end] = await outcome(waitHandle(callback, 30));
  expect([callback.mock.calls.length, end]).toEqual([1, 30]);
  await outcome(waitHandle());
});

test('a queue goes batch by batch, pauses after each, and stops at a failure', async () => {
  const seen: [string, number, number][] = [];
  const [, end] = await outcome(
    processQueue([...'abcde'], 2, async (item, index, batch) => seen.push([item, index, batch.length]), 100),
  );
  expect(end).toBe(300);
  expect(seen).toEqual([
    ['a', 0, 2],
    ['b', 1, 2],
    ['c', 0, 2],
    ['d', 1, 2],
    ['e', 0, 1],
  ]);

  const worker = vi.fn(async (item: number) => {
    if (item === 1) throw new Error('full');
  });
  expect((await outcome(processQueue([1, 2, 3], 2, worker)))[0]).toBe('full');
  expect(worker).toHaveBeenCalledTimes(2);
});
