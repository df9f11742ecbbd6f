import { act } from 'react';
import { expect, test } from 'vitest';
import { mountHook } from '@tests/helpers/mount';
import { setUid } from './signInKeys';
import { useUid } from './useUid';

test('what stays on screen while somebody signs in learns who it is', async () => {
  const { current, unmount } = await mountHook(useUid);
  expect(current()).toBeUndefined();
  await act(async () => setUid('emma'));
  expect(current()).toBe('emma');
  await act(async () => setUid(undefined));
  expect(current()).toBeUndefined();
  await unmount();
});
