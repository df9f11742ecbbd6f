/*
 * Checks that `useAnswer` keeps what `follow` brought when the first fetch, asked earlier, answers
 * later.
 */
import { act } from 'react';
import { expect, test } from 'vitest';
import { mountHook } from '@tests/helpers/mount';
import { useAnswer } from './useAnswer';

test('a slow first answer doesn’t take away what has been added since it was asked for', async () => {
  const answers: ((answer: string) => void)[] = [];
  const { current } = await mountHook(useAnswer, 'votes', () => new Promise<string>(resolve => answers.push(resolve)));
  await act(async () => void current().follow());
  // Request 0 comes from mounting and request 1 from `follow`, so they resolve in reverse.
  await act(async () => answers[1]!('with the new vote'));
  await act(async () => answers[0]!('without it'));
  expect(current().answer).toBe('with the new vote');
});
