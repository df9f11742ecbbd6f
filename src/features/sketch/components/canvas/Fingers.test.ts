/*
 * Tests which fingers may draw when several are down or one was never seen to leave. Made-up
 * pointer events go through a real Fingers on a bare EventTarget, and each finished stroke is
 * recorded as the x values it passed.
 */
import { expect, test } from 'vitest';
import type { Point } from '../../functions/placement';
import { Fingers } from './Fingers';

/** An element on which a finger that comes down alone draws a stroke, once the pen has been chosen. */
function openPaper() {
  const pen = { isChosen: true };
  // Has just the two element methods that Fingers calls.
  const element = Object.assign(new EventTarget(), {
    getBoundingClientRect: () => ({ left: 0, top: 0 }),
    setPointerCapture() {},
  });
  const strokes: string[] = [];
  const begin = (_: unknown, others: number) => {
    if (others > 0 || !pen.isChosen) return undefined;
    const way: Point[] = [];
    return {
      isForOneFinger: true,
      move: (_fingers: readonly Point[], passed: readonly Point[]) => void way.push(...passed),
      end: () => void strokes.push(way.map(({ x }) => x).join(' ')),
    };
  };
  new Fingers(element as unknown as HTMLElement, begin).listen(new AbortController().signal);
  const send = (type: string, pointerId: number, clientX = 0) => {
    // With an empty coalesced list, Fingers takes the event itself as the only point.
    const event = { pointerId, clientX, clientY: 0, button: 0, getCoalescedEvents: () => [] };
    element.dispatchEvent(Object.assign(new Event(`pointer${type}`), event));
  };
  return { strokes, send, pen };
}

// Finger 2 ends the stroke at 5. Finger 3 finds it still down and is refused; finger 4 comes after
// the cancel and draws 8.
test('a palm that comes down ends the stroke, and nothing is drawn until all have gone', () => {
  const { strokes, send } = openPaper();
  send('down', 1);
  send('move', 1, 5);
  send('down', 2);
  send('move', 1, 6);
  send('up', 1);
  send('down', 3);
  send('move', 3, 7);
  send('up', 3);
  send('cancel', 2);
  expect(strokes).toEqual(['5']);
  send('down', 4);
  send('move', 4, 8);
  send('up', 4);
  expect(strokes).toEqual(['5', '8']);
});

// The first press has no release. Unless the second one clears it, `others` would be 1 and begin
// would refuse.
test('a mouse that was let go beside the paper draws when it comes back', () => {
  const { strokes, send, pen } = openPaper();
  pen.isChosen = false;
  send('down', 1);
  pen.isChosen = true;
  send('down', 1);
  send('move', 1, 9);
  send('up', 1);
  expect(strokes).toEqual(['9']);
});
