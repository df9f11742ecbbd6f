import { expect, onTestFinished, test } from 'vitest';
import { Clock, MOMENT } from './clock';

function startClock() {
  const stop = new AbortController();
  onTestFinished(() => stop.abort());
  const clock = new Clock(stop.signal, () => false);
  const rung: string[] = [];
  const set = (name: string, delay: number) => clock.after(delay, () => rung.push(name));
  const pass = (delay: number) => new Promise<void>(resolve => clock.after(delay, resolve));
  return { clock, rung, set, pass };
}

test('a stalled machine brings no timeout closer', async () => {
  const { rung, set, pass } = startClock();
  set('timeout', 100);
  Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, 200);
  await pass(20);
  expect(rung).toEqual([]);
  await pass(100);
  expect(rung).toEqual(['timeout']);
});

test('skipping runs the short timers in order, and leaves timeouts and cancelled timers alone', async () => {
  const { clock, rung, set, pass } = startClock();
  set('timeout', MOMENT * 1.5);
  set('fade', 300);
  set('focus', 299);
  set('cancelled', 100)();
  for (let moments = 0; moments < 3; moments++) {
    clock.skipMoment();
    await pass(MOMENT);
  }
  expect(rung).toEqual(['focus', 'fade']);
});
