/*
 * Walks one `AnswerOrder` through overlapping requests, a local change and a clearing. The steps
 * share its marks, so their order matters.
 */
import { expect, test } from 'vitest';
import { AnswerOrder } from './answerOrder';

test('a slow answer gives way to later ones, to changes, and to a clearing', () => {
  const order = new AnswerOrder();
  const [first, second] = [order.ask(), order.ask()];
  // Marks are kept per id: `second` outdates `first` for "task" but not for "other".
  expect([order.accept('task', second), order.accept('task', first), order.accept('other', first)]).toEqual([
    true,
    false,
    true,
  ]);
  order.noteChange('task');
  expect(order.accept('task', second)).toBe(false);

  const underWay = order.ask();
  order.clear();
  // An id without a mark is measured against the clearing, which came after this request.
  expect([order.accept('task', underWay), order.accept('unknown', underWay)]).toEqual([false, false]);
  expect(order.accept('task', order.ask())).toBe(true);
});
