/*
 * Answers for the profiles of people, their guest books and the lists of their visitors. A profile
 * is put together in profileRecord from fields for everybody, those that its owner shows to this
 * viewer, and a part for the owner alone. Members edit their name, status, country and the like
 * through change, which stamps the row, touches what depends on it and answers with the profile
 * read afresh. Settings and location are written directly instead. Visits and guest book messages
 * have tables of their own, defined here.
 */
import { randomUUID } from 'node:crypto';
import type {
  AccountSettings,
  MutualFriend,
  ProfileRecord,
  ProfileStatusOverview,
  ProfileVisitsAnswer,
  StatusAnswer,
  VisitorMessage,
  VisitorMessagesAnswer,
} from '@/core/network/answers/profiles';
import { hideableFields, type FieldSeenBy } from '@/features/people/constants/personFields';
import { forAnyone, forMembers, forVisitors, type Call, type Routes } from '../kernel/calls';
import { serverTime } from '../kernel/changeClock';
import type { Complete } from '../kernel/complete';
import { asJson, fromJson, type Database } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import { withoutField, type PlainRules } from '../kernel/plain';
import { flag, number, optionalText, page, place, recordOr, text, type Body } from '../kernel/reading';
import { badRequest, forbidden, notFound } from '../kernel/refusal';
import { findReferrer } from './account';
import { touchChatsOf } from './chats';
import {
  findPerson,
  friendshipRecord,
  isAllowed,
  peopleById,
  personalGroupId,
  relationBetween,
  relationsOf,
  requirePerson,
  shownFields,
  userRecord,
  type Person,
} from './people';
import { touchItemsOf } from './plannerNews';
import { checkMayReach, mayReach } from './reach';
import { shownAdvert } from './shoppingMallAdverts';

const MESSAGES_SHOWN = 10;

/**
 * The sql becomes part of the statement as it stands, so it has to be a fixed text from this code.
 * Whatever comes from a request belongs in values.
 */
const count = (db: Database, sql: string, ...values: unknown[]): number =>
  db.one<{ n: number }>(`SELECT count(*) n FROM ${sql}`, ...values)?.n ?? 0;

/**
 * Midnight on the clock of this computer, not of the viewer. setHours returns the timestamp in
 * milliseconds, which is how visits stores its times.
 */
const startOfDay = () => new Date().setHours(0, 0, 0, 0);

interface VisitorMessageRow {
  id: string;
  author_id: string;
  content: string;
  created_at: number;
}

function visitorMessages(db: Database, ownerId: string, limit: number, offset = 0): VisitorMessage[] {
  const rows = db.all<VisitorMessageRow>(
    'SELECT * FROM visitor_messages WHERE owner_id = ? ORDER BY created_at DESC LIMIT ? OFFSET ?',
    ownerId,
    limit,
    offset,
  );
  // All authors of the page are asked for at once, not one for each message.
  const authors = peopleById(
    db,
    rows.map(row => row.author_id),
  );
  // The empty list leaves out a message whose author isn't found, so a page can have fewer
  // messages than its limit.
  return rows.flatMap(row => {
    const author = authors.get(row.author_id);
    const { id, content, created_at } = row;
    return author ? [{ id, content, created_at: serverTime(created_at), from_user: userRecord(author) }] : [];
  });
}

/**
 * A visitor has one row for each owner, which holds the latest time. Somebody who comes three
 * times today therefore adds one to total_profile_view.
 */
const statusOverview = (db: Database, person: Person): ProfileStatusOverview => ({
  total_profile_view: count(db, 'visits WHERE owner_id = ? AND at >= ?', person.id, startOfDay()),
  status: { content: person.status },
  messages: visitorMessages(db, person.id, MESSAGES_SHOWN),
});

function mutualFriends(db: Database, viewerId: string, other: string): MutualFriend[] {
  // On one's own profile the join would match the list of friends with itself and return all of
  // them.
  if (viewerId === other) return [];
  // The values follow the question marks in the text: the viewer stands in the join and comes
  // first, the other person in WHERE and comes second.
  const rows = db.all<Person>(
    // CROSS keeps this order: a list asks it for each friend of the viewer, who may have thousands.
    `SELECT people.* FROM relations theirs
       CROSS JOIN relations mine ON mine.person_id = ? AND mine.other_id = theirs.other_id AND mine.type = 'FRIEND'
       CROSS JOIN people ON people.id = theirs.other_id
      WHERE theirs.person_id = ? AND theirs.type = 'FRIEND'`,
    viewerId,
    other,
  );
  const ids = rows.map(row => row.id);
  // These are the viewer's relations to the friends found, not those of the person whose profile
  // it is.
  const relations = relationsOf(db, viewerId, ids);
  return rows.map(friend => {
    const relation = relations.get(friend.id);
    const { phone } = shownFields(friend, true);
    return {
      id: friend.id,
      user: { ...userRecord(friend, relation), phone },
      friendship: friendshipRecord(relation),
      phone,
      group_id: personalGroupId(viewerId, friend.id),
    };
  });
}

/** The part of a profile that goes to those viewers. The type check asks for each of its fields, and for no other. */
type PartFor<Audience extends 'everybody' | 'relation' | 'owner'> = Pick<
  ProfileRecord,
  keyof ProfileRecord & FieldSeenBy<Audience>
>;

/** A person as the viewer may see them; without a viewer, as anybody may. */
export function profileRecord(call: Call, person: Person): ProfileRecord {
  const { db, me: viewerId } = call;
  const isOwn = person.id === viewerId;
  // A relation has a direction. mine is what the viewer has noted about the person and gives type,
  // friendship and is_following; theirs is the reverse and gives is_followee. The two can differ,
  // as when only one of them follows the other.
  const [mine, theirs] = [relationBetween(db, viewerId, person.id), relationBetween(db, person.id, viewerId)];
  // Whom the owner counts as a friend, whatever the viewer does.
  const isFriend = theirs?.type === 'FRIEND';
  const settings = fromJson<AccountSettings>(person.settings, {});
  // Fetched once, since both the number and the list in the answer come from it.
  const friends = mutualFriends(db, viewerId, person.id);
  // Anybody can be a guest, without proving a number of their own.
  const hasAccount = findPerson(db, viewerId)?.acc_type === 'normal';
  const shown = shownFields(person, isFriend, isOwn);
  // This must come before the answer is put together, because shown.phone goes into user and shown
  // itself into the record. A viewer without such an account gets neither, even if the owner shows
  // the number.
  if (!hasAccount) delete shown.phone;
  const forAll: Complete<PartFor<'everybody' | 'relation'>, 'role' | 'location' | 'distance'> = {
    type: isOwn ? null : (mine?.type ?? null),
    friendship: friendshipRecord(mine),
    gender: person.gender,
    country: person.country,
    target_language: person.target_language,
    is_active: person.delete_at === null,
    is_following: Boolean(mine?.follows),
    is_followee: Boolean(theirs?.follows),
    total_follower: count(db, 'relations WHERE other_id = ? AND follows = 1', person.id),
    total_followee: count(db, 'relations WHERE person_id = ? AND follows = 1', person.id),
    mutual_friends: friends.length,
    mutual_friends_data: { total: friends.length, friends },
    group_id: viewerId && personalGroupId(viewerId, person.id),
    profile_message_privacy: settings.profile_message_privacy ?? 'ALL',
    profile_status_overview: statusOverview(db, person),
    shopping_mall: shownAdvert(db, person.id),
    updated_at: serverTime(person.updated_at),
  };
  // The owner gets all settings through ownPart, others only accept_knock_notification in that
  // field. The privacy of the guest book stands in forAll, because a viewer needs it to know
  // whether they may write.
  return {
    id: person.id,
    user: { ...userRecord(person, mine), phone: shown.phone },
    ...forAll,
    ...shown,
    ...(isOwn
      ? ownPart(call, person, settings)
      : { settings: { accept_knock_notification: settings.accept_knock_notification ?? false } }),
  };
}

/**
 * Named to Complete in the type of ownPart, which may therefore leave these fields out while the
 * others of the owner's part are still asked for.
 */
type NotKept =
  | 'working_address'
  | 'frequently_visited_addresses'
  | 'bank_account_number'
  | 'bank_name'
  | 'account_holder';

function ownPart({ db, url }: Call, person: Person, settings: AccountSettings): Complete<PartFor<'owner'>, NotKept> {
  // The referrer may no longer be found under the stored id. referral_user is then null, just as
  // for somebody who was never referred. Of the pin, the answer below tells only whether there is
  // one.
  const referrer = person.referred_by ? findPerson(db, person.referred_by) : undefined;
  return {
    email: person.email ?? '',
    settings,
    address: fromJson<Body>(person.address, {}),
    dynamic_link: `${url}/profile/${person.id}`,
    referral_link: `${url}/referral/${person.refer_code}`,
    refer_code: person.refer_code,
    referral_user: referrer ? userRecord(referrer) : null,
    has_set_pincode: person.pin !== null,
  };
}

const ownProfile = (call: Call): ProfileRecord => profileRecord(call, requirePerson(call.db, call.me));

/** Only what the request names changes. */
function change(call: Call, columns: Partial<Person>): ProfileRecord {
  // The time is written last, so it replaces an updated_at among the columns.
  call.db.update('people', { ...columns, updated_at: Date.now() }, 'id = ?', call.me);
  // The test is for undefined, so a value that is being cleared counts as a change too. Chats are
  // touched for a new name or avatar, planner items for a new language; a new country touches
  // neither.
  if (columns.name !== undefined || columns.avatar !== undefined) touchChatsOf(call, call.me);
  if (columns.target_language !== undefined) touchItemsOf(call, call.me);
  // The row is read again, so the answer shows what is stored now, including the new updated_at.
  return ownProfile(call);
}

function updateProfile(body: Body, call: Call): ProfileRecord {
  // A field that the request lacks stays out of columns and so out of the UPDATE. One that is sent
  // empty is a change: it clears the avatar or the birthday.
  const columns: Partial<Person> = {};
  if (body.name !== undefined) columns.name = text(body.name);
  if (body.avatar !== undefined) columns.avatar = optionalText(body.avatar, 1000) ?? '';
  if (body.birthday !== undefined) columns.birthday = day(body.birthday);
  if (body.gender !== undefined) columns.gender = number(body.gender);
  if (body.address !== undefined) columns.address = asJson(recordOr(body.address));
  return change(call, columns);
}

/**
 * A bare date is read as UTC and toJSON writes UTC, so the clock of this computer can't shift the
 * day. 2023-02-28 comes back the same and passes. 2023-02-30 gives another day or none, and
 * 2023-2-8 comes back in another form, so both are refused.
 */
function day(value: unknown): string | null {
  const found = optionalText(value);
  if (!found) return null;
  // Only a day of the calendar comes back as it was written.
  if (new Date(found).toJSON()?.slice(0, 10) !== found) throw badRequest();
  return found;
}

function updateSettings(body: Body, call: Call): AccountSettings {
  // Merged one level deep: what the request leaves out stays, and a nested value is replaced
  // whole.
  const settings = { ...fromJson<AccountSettings>(requirePerson(call.db, call.me).settings, {}), ...recordOr(body) };
  // Measured after merging, since many small requests could otherwise add up to more than the
  // limit.
  if (JSON.stringify(settings).length > 20_000) throw badRequest('too_long');
  call.db.run('UPDATE people SET settings = ?, updated_at = ? WHERE id = ?', asJson(settings), Date.now(), call.me);
  return settings;
}

/**
 * A referrer, once stored, can't be exchanged for another. The same code again passes and writes
 * the same value, so a device may repeat the call.
 */
function refer(body: Body, call: Call): ProfileRecord {
  const me = requirePerson(call.db, call.me);
  const referrer = findReferrer(call.db, text(body.refer_code));
  if (!referrer) throw badRequest('refer_code_unknown');
  // findReferrer gives the id of a person, not a row, so it can be compared with the caller's id
  // and with referred_by.
  if (referrer === me.id) throw badRequest('refer_code_own');
  // The same code again: the answer to the first attempt was lost.
  if (me.referred_by && me.referred_by !== referrer) throw badRequest('refer_code_used');
  return change(call, { referred_by: referrer });
}

function createVisitorMessage(body: Body, call: Call): StatusAnswer {
  const [owner, content] = [requirePerson(call.db, text(body.to_user_id)), text(body.content, 1000)];
  const settings = fromJson<AccountSettings>(owner.settings, {});
  // Asked from the owner's side: what counts is whether the owner has the author as a friend.
  // Adding the owner as a friend doesn't open their guest book.
  const isFriend = relationBetween(call.db, owner.id, call.me)?.type === 'FRIEND';
  const mayWrite = isAllowed(settings.profile_message_privacy, isFriend, owner.id === call.me);
  if (!mayWrite) throw forbidden();
  // The second condition besides the owner's privacy setting. Both have to be met before the
  // message is put.
  checkMayReach(call, owner.id);
  call.db.put('visitor_messages', {
    id: randomUUID(),
    owner_id: owner.id,
    author_id: call.me,
    content,
    created_at: Date.now(),
  });
  // Built after the put, so the new message is already among those that the caller gets back.
  return { profile_status_overview: statusOverview(call.db, owner) };
}

/** The owner of a guest book may strike out anything, an author what is theirs. */
function deleteVisitorMessage(body: Body, call: Call) {
  const id = text(body.visitor_message_id);
  const message = call.db.one<{ owner_id: string; author_id: string }>(
    'SELECT owner_id, author_id FROM visitor_messages WHERE id = ?',
    id,
  );
  if (!message) throw notFound();
  // Only somebody who is neither the owner nor the author is refused. A message that doesn't exist
  // was answered with notFound before this.
  if (message.owner_id !== call.me && message.author_id !== call.me) throw forbidden('of_another');
  call.db.run('DELETE FROM visitor_messages WHERE id = ?', id);
  return { is_deleted: true };
}

function listVisitorMessages(body: Body, call: Call): VisitorMessagesAnswer {
  // Without an id the list is that of the caller's own guest book.
  const owner = optionalText(body.to_user_id) || call.me;
  const { limit, offset } = page(body);
  // The total covers the whole guest book, not the page, and also counts messages that
  // visitorMessages leaves out because their author isn't found.
  return {
    messages: visitorMessages(call.db, owner, limit, offset),
    total: count(call.db, 'visitor_messages WHERE owner_id = ?', owner),
  };
}

/**
 * Whether the visitor takes part under another name in a chat of the owner's. The list of visitors gives the account's
 * name, which could then tell who that is.
 */
const isDisguisedBefore = (db: Database, visitorId: string, ownerId: string): boolean =>
  !!db.one(
    `SELECT 1 FROM members mine JOIN members theirs ON theirs.group_id = mine.group_id AND theirs.person_id = ?
      WHERE mine.person_id = ? AND mine.profile_id NOT NULL`,
    ownerId,
    visitorId,
  );

function visit(body: Body, call: Call) {
  const owner = requirePerson(call.db, text(body.profile_owner_user_id));
  // All three conditions must hold: it isn't the caller's own profile, they may reach the owner,
  // and no shared chat has them under another name. Otherwise the call still succeeds, and
  // is_noted tells that nothing was stored.
  const is_noted =
    owner.id !== call.me && mayReach(call.db, call.me, owner.id) && !isDisguisedBefore(call.db, call.me, owner.id);
  if (is_noted) {
    // Owner and visitor are the key together. Coming again only moves the time forward, so the
    // total in listVisits counts people, not visits.
    call.db.put('visits', { owner_id: owner.id, visitor_id: call.me, at: Date.now() }, 'owner_id, visitor_id');
  }
  return { is_noted };
}

/**
 * The owner is always the caller: the request chooses only the page, so nobody can ask for another
 * person's visitors.
 */
function listVisits(body: Body, call: Call): ProfileVisitsAnswer {
  const { limit, offset } = page(body);
  const rows = call.db.all<{ visitor_id: string; at: number }>(
    'SELECT * FROM visits WHERE owner_id = ? ORDER BY at DESC LIMIT ? OFFSET ?',
    call.me,
    limit,
    offset,
  );
  const visitors = peopleById(
    call.db,
    rows.map(row => row.visitor_id),
  );
  // A visitor who isn't found is left out, though the total still counts their row.
  const logs = rows.flatMap(row => {
    const visitor = visitors.get(row.visitor_id);
    return visitor ? [{ viewer_user: userRecord(visitor), updated_at: serverTime(row.at) }] : [];
  });
  return { view_logs: logs, total: count(call.db, 'visits WHERE owner_id = ?', call.me) };
}

const profileRoutes: Routes = {
  'account/profile': forVisitors((body, call) =>
    profileRecord(call, requirePerson(call.db, optionalText(body.uid) || call.me)),
  ),
  'account/profile/update': forMembers(updateProfile),
  'account/create-status': forMembers((body, call): StatusAnswer => {
    // change answers with the whole profile, of which this call hands on only the overview. A
    // request without content clears the status.
    const { profile_status_overview } = change(call, { status: optionalText(body.content, 500) ?? '' });
    return { profile_status_overview };
  }),
  'account/setting/update': forMembers(updateSettings),
  'account/update-country': forMembers((body, call) => change(call, { country: text(body.country) })),
  'account/update-target-language': forMembers((body, call) =>
    change(call, { target_language: text(body.target_language) }),
  ),
  'account/update-need-clear-data': forAnyone((body, call) => {
    const wanted = flag(body.need_clear_data);
    call.db.run('UPDATE people SET need_clear_data = ? WHERE id = ?', wanted, call.me);
    // Only taking the wish back sets the switches, once in general and once for the caller's own
    // id. A new wish is just stored in the person's row.
    if (!wanted) {
      call.switches.set({ name: 'need_clear_data', value: false });
      call.switches.set({ name: 'need_clear_data', value: false, uid: call.me });
    }
    return { need_clear_data: wanted };
  }),
  'account/refer': forMembers(refer),
  'account/location/update': forMembers((body, call) => {
    const at = place(body.latitude, body.longitude);
    if (!at) throw badRequest();
    // Another device of theirs may not know yet that they have stopped this.
    const { accept_location } = fromJson<AccountSettings>(requirePerson(call.db, call.me).settings, {});
    // Only an explicit false refuses. Somebody who has never set accept_location has undefined
    // here and is let through.
    if (accept_location === false) throw forbidden();
    // Written directly and not through change, so that a new position leaves updated_at alone and
    // doesn't build a whole profile.
    call.db.update('people', at, 'id = ?', call.me);
    return at;
  }),
  'account/location/remove': forMembers((_, call) => {
    // accept_location isn't asked here, so a position can still be removed after its sharing has
    // been switched off.
    call.db.update('people', { latitude: null, longitude: null }, 'id = ?', call.me);
    return { is_removed: true };
  }),
  'account/create-visitor-message': forMembers(createVisitorMessage),
  'account/delete-visitor-message': forMembers(deleteVisitorMessage),
  'account/list-visitor-message': forMembers(listVisitorMessages),
  'account/visit': forMembers(visit),
  'account/list-view-log': forMembers(listVisits),
};

/**
 * The primary key of visits allows one row for each owner and visitor, which visit relies on. If
 * either person's row is deleted, their visits and messages go with it. The index serves
 * visitorMessages, which picks the messages of one owner and sorts them by time.
 */
const tables = `
CREATE TABLE IF NOT EXISTS visits (
  owner_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  visitor_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  at INTEGER NOT NULL,
  PRIMARY KEY (owner_id, visitor_id)
);

CREATE TABLE IF NOT EXISTS visitor_messages (
  id TEXT PRIMARY KEY,
  owner_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  author_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  content TEXT NOT NULL,
  created_at INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS visitor_messages_by_owner ON visitor_messages (owner_id, created_at);
`;

/** What somebody hides is null. */
const withHiddenAsNull = (record: Body): Body => ({
  ...record,
  ...Object.fromEntries(Object.keys(hideableFields).map(field => [field, record[field] ?? null])),
});

const plain: PlainRules = {
  // A back-end may keep only the settings that it knows.
  calls: { 'account/setting/update': { request: withoutField('accept_location') } },
  records: [
    {
      has: ['user', 'mutual_friends_data'],
      // Applied twice, because the user inside a profile is a record of its own that carries a
      // phone too.
      becomes: profile => ({ ...withHiddenAsNull(profile), user: withHiddenAsNull(profile.user as Body) }),
    },
  ],
};

/**
 * The exclamation marks hold because both paths are keys of profileRoutes. Whoever renames one
 * there must rename it here as well, since the marks keep the type check from noticing a missing
 * handler.
 */
export const profilesFeature: Feature = {
  tables,
  routes: {
    social: profileRoutes,
    // Two of the account's calls exist on this service too, under the same paths.
    profile: { 'account/profile': profileRoutes['account/profile']!, 'account/refer': profileRoutes['account/refer']! },
  },
  plain,
};
