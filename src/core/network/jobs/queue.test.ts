/*
 * Drives a fresh `Queue` in each test case under fake timers, so polling, run times and time
 * limits pass without real waiting. `queueOf` builds the queue and its workers; a test then adds
 * jobs and awaits `finished`, which runs the timers out and gives the ids from the last drain, in
 * the order in which the runs ended. The clock moves only as timers are advanced, so jobs added in
 * one go share their `created` time.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Job } from './jobQueueStore';
import { Queue } from './queue';
import { CANCEL, Worker, type Run, type WorkerOptions } from './worker';

const pause = (ms: number) => new Promise(resolve => setTimeout(resolve, ms));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** A queue with one worker per executer, and a function that waits until it has drained. */
function queueOf(executers: Record<string, (id: string) => Run>, { concurrency, ...options }: WorkerOptions = {}) {
  const queue = new Queue();
  for (const [name, execute] of Object.entries(executers)) {
    queue.addWorker(new Worker(name, (_, id) => execute(id), options));
  }
  let executed: string[] = [];
  const onQueueFinish = (jobs: Job[]) => void (executed = jobs.map(({ id }) => id));
  // This `concurrency` limits the whole queue. It is kept out of the worker options, so a worker
  // here has its default limit of 5.
  queue.configure({ onQueueFinish, concurrency });
  // Fails if the queue keeps a timer going when it is idle.
  const finished = () => vi.runAllTimersAsync().then(() => executed);
  return { queue, finished };
}

test('a job runs once under its id, and a given-up one keeps its place until it is queued again', async () => {
  let isDown = true;
  const { queue, finished } = queueOf({ send: async () => (isDown ? Promise.reject(new Error('down')) : undefined) });
  expect(queue.addJob('send', 'a')).toBe('a');
  expect(queue.addJob('send', 'a')).toBeUndefined();
  expect(() => queue.addJob('unknown', 'b')).toThrow('CheckQueue Missing worker with name unknown');
  expect(await finished()).toEqual(['a']);

  const [givenUp] = queue.getJobs() as [Job];
  expect(JSON.parse(givenUp.metaData)).toEqual({ failedAttempts: 1, errors: [{ name: 'Error', message: 'down' }] });
  // Giving up leaves the job in the store, so its id is still taken.
  expect(queue.addJob('send', 'a')).toBeUndefined();

  isDown = false;
  // Clears `failed` but doesn't start the queue, hence the `start` that follows.
  queue.requeueJob(givenUp);
  void queue.start();
  expect(await finished()).toEqual(['a']);
  expect(queue.getJobs()).toEqual([]);
  expect(queue.isRunning).toBe(false);
});

test('a failing job is retried up to its limit, and its callbacks fire for each run', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // The queue catches what a callback throws and logs it, so the retries must go on regardless.
  const onFailure = vi.fn(() => {
    throw new Error('a broken callback');
  });
  const { queue, finished } = queueOf({ send: () => Promise.reject(new Error('down')) }, { onFailure });
  // After runs 1 and 2 `failedAttempts` is below 3 and the job stays eligible; the third run makes
  // it 3 >= 3 and sets `failed`.
  queue.addJob('send', 'a', {}, { attempts: 3 });
  expect(await finished()).toEqual(['a', 'a', 'a']);
  expect(onFailure).toHaveBeenCalledTimes(3);
  expect(queue.getJobs()[0]!.failed).not.toBe('');
});

test('the highest priority goes first, and workers take turns', async () => {
  const running = new Set<string>();
  const together: string[][] = [];
  const work = async (id: string) => {
    running.add(id);
    together.push([...running]);
    await pause(5);
    running.delete(id);
  };
  const { queue, finished } = queueOf({ messages: work, albums: work });
  queue.addJob('messages', 'later', {}, {}, false);
  queue.addJob('messages', 'later too', {}, {}, false);
  queue.addJob('albums', 'first', {}, { priority: 5 });
  expect((await finished())[0]).toBe('first');
  // `first` runs alone in the batch of `albums`. Then both `messages` jobs start in one batch,
  // seeing 1 and 2 running; overlapping batches would give higher numbers.
  expect(together.map(ids => ids.length)).toEqual([1, 1, 2]);
});

test('a run that takes too long is cancelled; so is one on request', async () => {
  const cancelled: string[] = [];
  const hang = (id: string) => {
    let cancel: (error: Error) => void;
    const run = new Promise((_, reject) => {
      cancel = error => {
        cancelled.push(`${id}: ${error.message}`);
        reject(error);
      };
    });
    // A promise's executor runs synchronously, so `cancel` is already set here.
    return Object.assign(run, { [CANCEL]: cancel! });
  };
  const { queue, finished } = queueOf({ hang });
  queue.addJob('hang', 'a', {}, { timeout: 20 });
  queue.addJob('hang', 'b');
  expect(() => queue.cancelJob('b')).toThrow('Job with id b not currently running');
  // The first turn comes at 10 ms and starts both jobs. `b` is cancelled at 15 ms, while `a`
  // reaches its 20 ms limit at 30 ms, which gives the order expected below.
  await vi.advanceTimersByTimeAsync(15);
  queue.cancelJob('b');
  expect(await finished()).toHaveLength(2);
  expect(cancelled).toEqual(['b: canceled', 'a: Job a timed out']);
});

test('at equal priority the newest job goes first, together with its worker’s given-up jobs', async () => {
  const { queue, finished } = queueOf({ messages: () => Promise.reject(new Error('down')), albums: async () => {} });
  queue.addJob('messages', 'given up');
  await finished();
  queue.addJob('messages', 'older');
  // With equal `created` times the stable sort would keep insertion order and put `older` first.
  vi.advanceTimersByTime(1);
  queue.addJob('albums', 'newer');
  // A given-up job can't start a batch, but `collectBatch` takes it along once `older` has made
  // `messages` the next worker.
  expect(await finished()).toEqual(['newer', 'older', 'given up']);
});

// At -1 there is no limit, and both `a` and `b` are running when the queue stops. At 1, `b` is
// still waiting for the slot that `a` holds.
test.each([
  ['runs', -1],
  ['waits for its turn', 1],
])('stopping and starting while a job %s neither runs it twice nor loses the next', async (_, concurrency) => {
  const runs: string[] = [];
  const send = async (id: string) => {
    runs.push(id);
    await pause(100);
  };
  const { queue, finished } = queueOf({ send }, { concurrency });
  for (const id of 'ab') queue.addJob('send', id);
  await vi.advanceTimersByTimeAsync(15);
  queue.stop();
  void queue.start();
  // The restart's turn finds `a` and `b` still in `taken`, so its batch is `c` alone. The old
  // batch schedules no further turn when it ends, because `timeoutId` has changed.
  queue.addJob('send', 'c');
  await finished();
  expect(runs).toEqual(['a', 'b', 'c']);
});

test('no more runs at once than the queue allows', async () => {
  let running = 0;
  let most = 0;
  const send = async () => {
    most = Math.max(most, ++running);
    await pause(2);
    running--;
  };
  // The worker would accept 5 at once, so the first batch is `a` to `e`: two run and three wait
  // for a slot. `f` and `g` follow in the next batch.
  const { queue, finished } = queueOf({ send }, { concurrency: 2 });
  for (const id of 'abcdefg') queue.addJob('send', id);
  expect(await finished()).toHaveLength(7);
  expect(most).toBe(2);
});
