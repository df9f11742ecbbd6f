import { expect, test } from 'vitest';
import { setUid } from '@/core/storage/signInKeys';
import { getRoomOwner, isRoomFull, isRoomMember } from './roomMembers';

const member = (id: string, more = {}) => ({ id, member_id: id, is_active: true, user: { id }, ...more });

test('those who have left a room neither fill it, nor own it, nor count as its members', () => {
  setUid('me');
  const members = [member('me', { role: 'OWNER', is_active: false }), member('bo', { role: 'OWNER' })];
  const room = { members, info: { max_member: 2 } };
  expect([isRoomFull(room), getRoomOwner(room)?.id, isRoomMember(room)]).toEqual([false, 'bo', false]);

  const rejoined = { ...room, members: [...members, member('me', { user: { id: 'my other name' } })] };
  expect([isRoomFull(rejoined), isRoomMember(rejoined)]).toEqual([true, true]);
});
