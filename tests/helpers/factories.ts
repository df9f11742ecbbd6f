import type { GroupInput, MemberInput } from '@/features/chat/data/groups/storeGroups';
import type { MessageInput } from '@/features/chat/data/messages/storeMessages';

/* Records as the server sends them, all of the chat "g". A case names only what it is about. */

export const fakeGroup = (more: Partial<GroupInput> = {}): GroupInput => ({
  id: 'g',
  group_type: 'NORMAL',
  pinned: -1,
  is_hidden: false,
  is_staff: false,
  ...more,
});

/** Whoever has the id "ann" is called "ANN". */
export const fakeMember = (id: string, more: Partial<MemberInput> = {}): MemberInput => ({
  id: `g_${id}`,
  member_id: id,
  profile_id: null,
  role: 'MEMBER',
  is_active: true,
  user: { id, name: id.toUpperCase(), is_default: true } as MemberInput['user'],
  friend_ship: null,
  ...more,
});

export const fakeMessage = (message_id: number, more: Partial<MessageInput> = {}): MessageInput => ({
  id: `m${message_id}`,
  message_id,
  group_id: 'g',
  creator_id: 'ann',
  type: 'TEXT',
  content: { message: `Text ${message_id}` },
  ...more,
});
