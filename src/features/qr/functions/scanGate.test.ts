/*
 * Runs the gate on a fake clock, with a code in view every 100 ms.
 */
import { expect, test, vi } from 'vitest';
import { createScanGate } from './scanGate';

// Re-armed at 2500, the gate is free at 4500, but the frame at 3000 has started another camera
// pause, so the next take is at 6000.
test.each([
  ['at once', 0, 3000],
  ['after 2.5 s', 2500, 6000],
  ['never', 60_000, undefined],
])('a code that stays in view is taken again when the scanner is re-armed %s', (_, rearmAt, expected) => {
  vi.useFakeTimers({ now: 0 });
  const gate = createScanGate();
  const taken: number[] = [];
  for (let now = 0; now <= 10_000; now += 100) {
    if (gate.passCamera() && gate.take()) taken.push(now);
    if (now === rearmAt) gate.rearm();
    vi.advanceTimersByTime(100);
  }
  vi.useRealTimers();
  expect(taken).toEqual(expected ? [0, expected] : [0]);
});
