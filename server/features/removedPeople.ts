import type { Backend } from '../kernel/calls';
import { endSessionsOf } from '../kernel/sessions';
import { leaveGroup, touchChatsOf } from './chats';
import { leaveFolders } from './folders';
import type { GroupRow } from './groupRecords';
import { withdrawNotificationsBy } from './notifications';
import type { Person } from './people';
import { leavePlanners } from './plannerEdits';
import { leaveShops } from './shops/staff';

/** What stays of a deleted account, as its place in old chats needs it. The type check asks to clear all else. */
type KeptOfDeleted =
  | 'id'
  | 'acc_type'
  | 'country'
  | 'target_language'
  | 'settings'
  | 'planner_settings'
  | 'salt'
  | 'refer_code'
  | 'referred_by'
  | 'need_clear_data'
  | 'created_at'
  | 'updated_at';

const cleared: Omit<Person, KeptOfDeleted> = {
  phone: null,
  email: null,
  name: '',
  avatar: '',
  status: '',
  gender: 0,
  birthday: null,
  address: null,
  password: null,
  pin: null,
  latitude: null,
  longitude: null,
  delete_at: null,
};

/** Each table's column that names a person, and whether its rows go with the account. A test asks for new ones. */
export const rowsOfPeople: Record<string, 'go' | 'stay'> = {
  'bank_accounts.owner_id': 'go',
  'bookmarks.person_id': 'go',
  'business_cards.owner_id': 'go',
  'favourites.person_id': 'go',
  'folder_members.person_id': 'go',
  'folder_pins.person_id': 'go',
  'given_rewards.person_id': 'go',
  'map_likes.person_id': 'go',
  'map_posts.creator_id': 'go',
  'notification_authors.person_id': 'go',
  'notifications.person_id': 'go',
  'phone_books.person_id': 'go',
  'planner_clocks.person_id': 'go',
  'planner_gone.person_id': 'go',
  'planner_invitations.person_id': 'go',
  'planner_priorities.person_id': 'go',
  'planner_reminded_people.person_id': 'go',
  'planner_series.creator_id': 'go',
  'planner_statuses.person_id': 'go',
  'point_history.owner_id': 'go',
  'push_devices.person_id': 'go',
  'relations.other_id': 'go',
  'relations.person_id': 'go',
  'saved_vouchers.person_id': 'go',
  'sessions.person_id': 'go',
  'shipping_addresses.person_id': 'go',
  'shop_customers.person_id': 'go',
  'shop_points.person_id': 'go',
  'shop_review_likes.person_id': 'go',
  'shop_staff.person_id': 'go',
  'shopping_malls.owner_id': 'go',
  'stamp_ticks.person_id': 'go',
  'sticker_history.owner_id': 'go',
  'support_requests.person_id': 'go',
  'tovik_orders.person_id': 'go',
  'visitor_messages.author_id': 'go',
  'visitor_messages.owner_id': 'go',
  'visits.owner_id': 'go',
  'visits.visitor_id': 'go',
  'withheld.person_id': 'go',

  // What others have read and answered stays in its place, as a deleted user's.
  'album_images.owner_id': 'stay',
  'albums.owner_id': 'stay',
  'anonymous_profiles.person_id': 'stay',
  'ballots.person_id': 'stay',
  'board_comments.person_id': 'stay',
  'board_entries.person_id': 'stay',
  'board_likes.person_id': 'stay',
  'board_views.person_id': 'stay',
  'files.person_id': 'stay',
  'map_comments.creator_id': 'stay',
  'members.person_id': 'stay',
  'messages.author_id': 'stay',
  'reactions.person_id': 'stay',
  'shop_reviews.person_id': 'stay',

  // A shop's books, and what the people who run the service need.
  'bookings.person_id': 'stay',
  'credited_receipts.owner_id': 'stay',
  'deletion_reasons.person_id': 'stay',
  'group_order_people.person_id': 'stay',
  'group_orders.person_id': 'stay',
  'orders.person_id': 'stay',
  'reports.person_id': 'stay',
};

/** Chats in which nobody else has a part. */
const OWN_CHATS = new Set(['MYSELF', 'MYSELF_FOLDER', 'support']);

function leaveChats(backend: Backend, id: string): void {
  const { db } = backend;
  db.run('DELETE FROM messages WHERE author_id = ? AND message_id < 0', id);
  const groups = db.all<GroupRow>(
    `SELECT groups.* FROM groups JOIN members ON group_id = groups.id
      WHERE person_id = ? AND is_active = 1 AND status <> 'DELETED'`,
    id,
  );
  for (const group of groups) {
    if (OWN_CHATS.has(group.group_type)) db.run('DELETE FROM groups WHERE id = ?', group.id);
    else if (group.group_type !== 'PERSONAL') leaveGroup(backend, group.id, id);
  }
  touchChatsOf(backend, id);
}

/** The account's traces go, its place in old chats stays. */
export function removePerson(backend: Backend, id: string): void {
  const { db } = backend;
  endSessionsOf(db, id);
  leaveFolders(backend, id);
  leaveShops(backend, id);
  leavePlanners(backend, id);
  leaveChats(backend, id);
  withdrawNotificationsBy(db, id);
  for (const [name, fate] of Object.entries(rowsOfPeople)) {
    const [table, column] = name.split('.');
    if (fate === 'go') db.run(`DELETE FROM ${table} WHERE ${column} = ?`, id);
  }
  db.update('anonymous_profiles', { name: '', avatar: '' }, 'person_id = ?', id);
  const contact = `json_set(fields, '$.person_name', '', '$.person_phone', '')`;
  db.run(`UPDATE bookings SET fields = ${contact} WHERE person_id = ?`, id);
  db.update('people', { ...cleared, updated_at: Date.now() }, 'id = ?', id);
}

/**
 * Earlier versions left a deleted person's chats, folders, plans, cards and shops as they were. Only a deleted account has
 * no name either: the demo's people have no number, too.
 */
export function finishOlderDeletions(backend: Backend): void {
  const unfinished = backend.db.all<{ id: string }>(
    `SELECT id FROM people WHERE acc_type = 'normal' AND phone IS NULL AND email IS NULL AND name = '' AND id IN (
       SELECT person_id FROM members JOIN groups ON groups.id = group_id
         WHERE is_active = 1 AND group_type <> 'PERSONAL' AND status <> 'DELETED'
       UNION SELECT person_id FROM folder_members UNION SELECT creator_id FROM planner_series
       UNION SELECT owner_id FROM business_cards UNION SELECT person_id FROM shop_staff)`,
  );
  for (const { id } of unfinished) removePerson(backend, id);
}
