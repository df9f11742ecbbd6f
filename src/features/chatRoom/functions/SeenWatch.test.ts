/*
 * Drives `SeenWatch` with fake timers, so that viewing time passes only when a test says so.
 * `start` gives the watch callbacks that read a mutable `room`, which lets a test change the view
 * or the newest message while a timer is waiting.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { SeenWatch, VIEWING_TIME } from './SeenWatch';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const OWN = 99;
const row = (message_id: number) => ({ id: `row ${message_id}`, message_id });

function start() {
  const room = { isInView: true, newest: 0 };
  const reports: number[] = [];
  const watch = new SeenWatch({
    isInView: () => room.isInView,
    // A `newest` of 0 means that the list is not at its end.
    newestAtEnd: () => (room.newest ? row(room.newest) : undefined),
    needsReport: ({ message_id }) => message_id !== OWN,
    report: ({ message_id }) => reports.push(message_id),
  });
  const settle = () => {
    vi.advanceTimersByTime(VIEWING_TIME);
    // Emptying the array leaves the next check only the reports made since.
    return reports.splice(0);
  };
  return { room, watch, settle };
}

test('rows that come into view together make one report, for the newest that needs one', () => {
  const { watch, settle } = start();
  watch.show([5, 6, 7, OWN].map(row));
  expect(settle()).toEqual([7]);
  // Both rows keep their earlier change, so the new timer finds none of its own.
  watch.show([6, 7].map(row));
  expect(settle()).toEqual([]);
});

test('a row that only scrolls past is not seen, and one that stays is', () => {
  const { watch, settle } = start();
  watch.show([5, 9].map(row));
  vi.advanceTimersByTime(VIEWING_TIME - 1);
  watch.show([row(5)]);
  expect(settle()).toEqual([5]);
});

test('a burst at the end of the list makes one report', () => {
  const { room, watch, settle } = start();
  watch.show([row(3)]);
  // The loop leaves `newest` at 7, which is read when the timer fires. The report for row 3 also
  // clears the waiting arrival.
  for (room.newest = 4; room.newest < 7; room.newest++) watch.arrive();
  expect(settle()).toEqual([7]);
});

test.each([
  // Too tall to count as visible.
  ['is at its end', 9, 9],
  ['has been led to an older message', 0, 8],
])('nothing is reported until the person is back, and then what is seen: the list %s', (_, newest, seen) => {
  const { room, watch, settle } = start();
  room.isInView = false;
  watch.show([7, 8].map(row));
  watch.arrive();
  expect(settle()).toEqual([]);
  Object.assign(room, { isInView: true, newest });
  watch.arrive();
  expect(settle()).toEqual([seen]);
  room.newest = 10;
  watch.arrive();
  expect(settle()).toEqual([10]);
});
