/*
 * Shows rows of the chat list, pictures of chats and the row that leads to the notifications, each
 * in several states. The chats are built by one function from the blank row of the groups table,
 * so an example states just what it is about. Nothing is loaded or stored, and the dialog for
 * passing on the admin role reports to tell.
 */
import { View } from 'react-native';
import { codecOf } from '@/core/storage/database/tableCodec';
import { groupSchema, type GroupModel } from '@/core/storage/tables/groups';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { Spacing } from '@/core/ui/sizes';
import { AvatarGroup } from '@/features/groups/components/AvatarGroup';
import { GroupListItem } from '@/features/groups/components/GroupListItem';
import { NotificationRow } from '@/features/groups/components/NotificationItem';
import { Example, Openers, tell } from './Example';

/**
 * The name doubles as user id and member id, so names must not repeat.
 */
const members = ['Ann', 'Bo', 'Dan', 'Eve', 'Fay'].map(name => ({
  id: name,
  member_id: name,
  is_active: true,
  user: { id: name, name },
}));

/**
 * The blank row supplies the columns not named here, and more comes last so that it wins. The date
 * is taken at each call.
 */
const chat = (more: Partial<GroupModel> = {}): GroupModel => ({
  ...codecOf(groupSchema).blank.row,
  id: 'chat',
  group_type: 'NORMAL',
  display_name: 'Canoe club',
  pinned: -1,
  total_members: members.length,
  members,
  date_sort: new Date().toISOString(),
  latest_message: { type: 'TEXT', content: { message: 'Hello, can we meet at nine' } },
  ...more,
});

/**
 * Many marks at once: a long name, a pin, a mute, working hours, and a current message 150 ahead
 * of the latest seen.
 */
const busy = chat({
  display_name: 'A name that is far too long for one line',
  pinned: 0,
  current_message_id: 150,
  latest_seen: 0,
  settings: {
    mute_until: -1,
    has_check_working_time: true,
    working_times: [{ display_start_time: '08:00', display_end_time: '18:00' }],
  },
});

/**
 * The assertion holds because members is a fixed list of five.
 */
const found = { message_id: 1, creator: members[0]!.user, content: { message: 'Bring an anchor' } };

/**
 * The search for “an” finds something in both rows, in “Canoe” and in “anchor”.
 */
export const ChatRowSection = () => (
  <>
    <Example name="Chats in a list">
      <GroupListItem group={busy} />
      <GroupListItem group={chat({ is_lock: true, group_type: 'SUPPORT_FOLDER', is_staff: true })} isDragging />
    </Example>
    <Example name="Found by a search for “an”">
      <GroupListItem group={chat()} textSearch="an" isSearchGroup />
      <GroupListItem group={chat()} textSearch="an" isSearchMessage message={found} />
    </Example>
    <Example name="Pictures of chats">
      <View style={{ flexDirection: 'row', gap: Spacing.sm, paddingHorizontal: Spacing.md }}>
        {[1, 2, 3, 5].map(count => (
          <AvatarGroup key={count} group={{ members: members.slice(0, count) }} />
        ))}
        <AvatarGroup group={{ group_type: 'SUPPORT_FOLDER' }} canEditGroupInfo onUpdateAvatar={() => tell('edit')} />
      </View>
    </Example>
    <Example name="The way to the notifications">
      <NotificationRow unseen={150} />
      <NotificationRow unseen={0} />
    </Example>
    <Openers
      name="Folders"
      of={{ 'Pass the admin role on': () => openModal(ModalName.PASS_ADMIN_MODAL, { data: members, onApply: tell }) }}
    />
  </>
);
