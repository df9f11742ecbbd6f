import type { MemberRecord, OpenChatInfo } from '@/core/network/answers/groups';
import { isMe } from '@/core/storage/signInKeys';
import { isMemberOwner } from './memberRoles';

type Room = { members?: readonly MemberRecord[] | null; info?: OpenChatInfo | null } | undefined;

const presentMembers = (room: Room) => (room?.members ?? []).filter(({ is_active }) => is_active !== false);

export const getRoomOwner = (room: Room) => presentMembers(room).find(({ role }) => isMemberOwner(role));

export const countRoomMembers = (room: Room) => presentMembers(room).length;

/** A room without a limit is never full. */
export const isRoomFull = (room: Room) => !!room?.info?.max_member && countRoomMembers(room) >= room.info.max_member;

/** With an anonymous profile, only `member_id` is the person's own id. */
export const isRoomMember = (room: Room) =>
  (room?.members ?? []).some(({ user, member_id, is_active }) => is_active && [user?.id, member_id].some(isMe));
