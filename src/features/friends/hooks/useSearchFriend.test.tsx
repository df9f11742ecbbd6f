import { act } from 'react';
import { expect, test, vi } from 'vitest';
import type { ProfileRecord } from '@/core/network/answers/profiles';
import { RequestFailure, type FailureReason } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { mountHook } from '@tests/helpers/mount';
import { useSearchFriend } from './useSearchFriend';

const ask = vi.spyOn(socialApi, 'searchFriends');
const bo = { id: 'bo', user: { id: 'bo', name: 'Bo' } } as ProfileRecord;
const NUMBER = '+821012345678';

test.each<[string, FailureReason, string | undefined]>([
  ['nobody has the number: they can be invited', 'refused', NUMBER],
  ['offline: it may be a member', 'offline', undefined],
  ['a server that is down', 'status', undefined],
])('a look-up that fails: %s', async (_, reason, phone) => {
  const { current, unmount } = await mountHook(useSearchFriend);
  ask.mockRejectedValueOnce(new RequestFailure(reason));
  await act(() => current().searchFriends(NUMBER));
  expect(ask).toHaveBeenLastCalledWith({ phone: '821012345678' });
  expect(current().friend?.phone).toBe(phone);
  await unmount();
});

test('the owner of a number that is no longer typed never appears', async () => {
  const { current, unmount } = await mountHook(useSearchFriend);
  let answer!: (late: ProfileRecord) => void;
  ask.mockReturnValueOnce(new Promise(resolve => (answer = resolve)));
  await act(async () => {
    const looking = current().searchFriends(NUMBER);
    current().setFriend(undefined);
    answer(bo);
    await looking;
  });
  expect(current().friend).toBeUndefined();
  await unmount();
});
