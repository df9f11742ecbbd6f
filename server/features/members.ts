/*
 * Carries out what people do with their membership in a chat: inviting and removing others,
 * leaving, joining an open chat, changing roles and keeping their own settings. A handler usually
 * gets the group and the caller's row from requireChat or requireChatRunner first, since rights
 * are judged by them. Changes then go to the `members` rows, and where others should know, a
 * history line or announceChange follows. Those already in a chat are named as the chat shows
 * them, while rows are changed by `person_id`; memberNamed leads from one to the other. Routes,
 * the rules for plain calls and the table come together in one exported feature.
 */
import type {
  GroupRecord,
  IsolatedMembersAnswer,
  MemberAnswer,
  MemberRole,
  MembersAnswer,
} from '@/core/network/answers/groups';
import { isSame, sha256 } from '../kernel/accounts';
import { forMembers, type Call, type Routes } from '../kernel/calls';
import { asJson, fromJson } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import { arbitraryAnswer, withoutField, type PlainCall, type PlainRules } from '../kernel/plain';
import { numberOrNaN, asBody, flag, ids, number, records, text, type Body } from '../kernel/reading';
import { badRequest, Code, forbidden, notFound, Refusal } from '../kernel/refusal';
import {
  activeMembers,
  addHistory,
  addMember,
  announceGroup,
  changeMember,
  findGroup,
  findMember,
  leaveGroup,
  requireChat,
  requireChatRunner,
  takeAway,
  touchGroup,
} from './chats';
import { asksForPassword, idFor, memberRecords, type GroupRow, type MemberRow } from './groupRecords';
import { groupFor, ownAnonymousProfile } from './groups';
import { requirePerson } from './people';
import { requirePin } from './pin';
import { checkMayReach, checkMaySpeak } from './reach';

/** A member is named by the name under which they take part: asking by account must not tell who is behind one. */
const memberNamed = (call: Call, groupId: string, id: string): MemberRow | undefined =>
  call.db.one<MemberRow>(
    'SELECT * FROM members WHERE group_id = ?1 AND coalesce(profile_id, person_id) = ?2',
    groupId,
    id,
  );

/**
 * Takes account ids and returns records only of those who are active now, in the order of
 * activeMembers, not of `people`.
 */
const asSeen = (call: Call, groupId: string, people: string[]) =>
  memberRecords(
    call.db,
    activeMembers(call.db, groupId).filter(member => people.includes(member.person_id)),
    call.me,
  );

/** `sharesMessages`: the new members may read what was written before, as far back as the caller may. */
export function invite(call: Call, groupId: string, wanted: string[], sharesMessages: boolean): MembersAnswer {
  const { group, member } = requireChat(call, groupId);
  if (!['NORMAL', 'SUPPORT_FOLDER', 'CALENDAR_EVENT'].includes(group.group_type)) throw forbidden();
  if (group.group_type === 'CALENDAR_EVENT' && member.role !== 'OWNER') throw forbidden('chat_owner_only');
  if (member.is_isolated) throw forbidden('chat_admins_only');
  checkMaySpeak(call, group, member);
  // Only active members count as here, so somebody who was removed can be invited again.
  const here = new Set(activeMembers(call.db, groupId).map(active => active.person_id));
  const added = wanted.filter(id => !here.has(id));
  for (const id of added) {
    requirePerson(call.db, id);
    checkMayReach(call, id, 'invitation_refused');
    // Newcomers take over the inviter's `is_staff`. `sees_after` is passed only when messages are
    // shared; otherwise it is left to addMember.
    addMember(call, groupId, id, {
      is_staff: member.is_staff,
      ...(sharesMessages && { sees_after: member.sees_after }),
    });
  }
  if (added.length > 0) {
    addHistory(call, groupId, call.me, 'GROUP_ADDED_MEMBERS', added);
    announceGroup(call, groupId, 'GROUP_UPDATED');
  }
  return { members: asSeen(call, groupId, added) };
}

/** Nobody manages the owner, and only the owner manages admins. */
function checkMayManage(manager: MemberRow, others: MemberRow[]): void {
  // One protected member in the list refuses the whole request: an admin who names a member and
  // another admin gets nowhere, while the owner may. The caller's own row is no exception, so
  // handlers that take lists filter it out first, and isolate refuses owners and admins who name
  // themselves.
  if (others.some(other => other.role === 'OWNER' || (other.role === 'ADMIN' && manager.role !== 'OWNER'))) {
    throw forbidden('chat_owner_only');
  }
}

function removeMembers(body: Body, call: Call) {
  const { group, member } = requireChatRunner(call, text(body.group_id));
  const found = ids(body.members).flatMap(id => memberNamed(call, group.id, id) ?? []);
  const removed = found.filter(other => other.is_active === 1 && other.person_id !== call.me);
  // Checked for the whole list before the first row changes, so a refusal leaves everybody as they
  // were.
  checkMayManage(member, removed);
  const people = removed.map(other => other.person_id);
  // The row stays, with `is_active` 0: invite and joinOpenChat go by this flag, not by whether a
  // row exists.
  for (const id of people) changeMember(call, group.id, id, { is_active: 0 });
  const shown = removed.map(other => idFor(other, call.me));
  if (people.length > 0) {
    addHistory(call, group.id, call.me, 'GROUP_REMOVED_MEMBERS', shown);
    takeAway(call, group.id, people);
  }
  return { members: shown };
}

function leave(body: Body, call: Call) {
  const { group, member } = requireChat(call, text(body.group_id));
  if (group.group_type === 'MYSELF' || (group.group_type === 'CALENDAR_EVENT' && member.role === 'OWNER'))
    throw forbidden();
  // Nobody else has ever had them, and a later list would bring them back.
  call.db.run(
    'DELETE FROM messages WHERE group_id = ? AND author_id = ? AND message_id < 0 AND is_recalled = 1',
    group.id,
    call.me,
  );
  if (group.group_type === 'PERSONAL') {
    // The other side keeps the chat. For this one it begins anew with the next message.
    const newest = group.current_message_id;
    // With `current_message_id` 40, both marks become 40, so what was written up to then stays
    // behind and 41 opens the chat anew. `is_active` isn't touched: the membership goes on.
    changeMember(call, group.id, call.me, { is_hidden: 1, sees_after: newest, latest_seen: newest });
  } else {
    leaveGroup(call, group.id, call.me);
  }
  takeAway(call, group.id, [call.me]);
  return { is_left: true };
}

/**
 * The role is bound when the routes are set up. checkMayManage judges the roles that people have
 * now, so the owner's can't be changed here.
 */
const changeRoles =
  (role: MemberRole) =>
  (body: Body, call: Call): MembersAnswer => {
    const { group, member } = requireChatRunner(call, text(body.group_id));
    const found = ids(body.members).flatMap(id => memberNamed(call, group.id, id) ?? []);
    const changed = found.filter(other => other.is_active === 1 && other.person_id !== call.me);
    checkMayManage(member, changed);
    const others = changed.map(other => other.person_id);
    for (const id of others) changeMember(call, group.id, id, { role });
    if (others.length > 0) announceChange(call, group.id);
    return { members: asSeen(call, group.id, others) };
  };

const HOUR = 60 * 60 * 1000;

/**
 * Gives the moment in milliseconds when the mute ends; 0 is not muted, -1 is muted without end.
 * Comparing with the present time alone would take -1 for a mute long over, so it needs a case of
 * its own.
 */
function muteEnd(choice: string): number {
  if (choice === 'NONE') return 0;
  if (choice === 'FOREVER') return -1;
  if (choice === 'ONE_HOUR') return Date.now() + HOUR;
  if (choice === 'FOUR_HOUR') return Date.now() + 4 * HOUR;
  if (choice !== 'UNTIL_8') throw badRequest();
  const eight = new Date().setHours(8, 0, 0, 0);
  // At 07:30 this is 8:00 today, at 21:00 it is 8:00 tomorrow. At exactly 8:00 it is tomorrow too,
  // as the end has to lie ahead. The hours are those of the server's time zone.
  return eight > Date.now() ? eight : eight + 24 * HOUR;
}

/** A setting that is the caller's own holds on all their devices at once. */
function changeOwnSetting(call: Call, groupId: string, change: Partial<MemberRow>): GroupRecord {
  changeMember(call, groupId, call.me, change);
  // Goes to the caller alone, with no more than the group's id; other members learn nothing of the
  // change.
  call.live.tell(call.me, 'GroupNewHistoryNoLog', { action: 'GROUP_UPDATED', data: { group: { id: groupId } } });
  return groupFor(call, groupId);
}

function mute(body: Body, call: Call): GroupRecord {
  const { group } = requireChat(call, text(body.group_id));
  return changeOwnSetting(call, group.id, { mute_until: muteEnd(text(body.mute)) });
}

function pin(body: Body, call: Call) {
  // The whole list is read before the first row changes, so a bad entry is refused with nothing
  // written.
  const pins = records(body.pins, 1000).map(wanted => ({
    group_id: text(wanted.group_id),
    position: number(wanted.position),
  }));
  for (const { group_id, position } of pins) {
    if (findMember(call.db, group_id, call.me)) changeMember(call, group_id, call.me, { pinned: position });
  }
  return { pins };
}

/** Without a PIN a locked chat could never be opened again. */
function lock(body: Body, call: Call): GroupRecord {
  const { group } = requireChat(call, text(body.group_id));
  // Unlocking asks for the PIN itself, locking only that one has been set.
  if (!flag(body.is_lock)) requirePin(call, body.pin_code);
  else if (!requirePerson(call.db, call.me).pin) throw new Refusal(Code.PRECONDITION_FAILED, 'pin_missing');
  return changeOwnSetting(call, group.id, { is_lock: flag(body.is_lock) ? 1 : 0 });
}

function isolate(body: Body, call: Call): MemberAnswer {
  const { group, member: manager } = requireChatRunner(call, text(body.group_id));
  const other = memberNamed(call, group.id, text(body.user_id));
  if (!other) throw notFound();
  checkMayManage(manager, [other]);
  changeMember(call, group.id, other.person_id, { is_isolated: flag(body.is_isolated) ? 1 : 0 });
  return announceMember(call, group.id, other.person_id);
}

/** For a change that leaves no history line. */
function announceChange(call: Call, groupId: string): void {
  touchGroup(call, groupId);
  announceGroup(call, groupId, 'GROUP_UPDATED');
}

function announceMember(call: Call, groupId: string, personId: string): MemberAnswer {
  announceChange(call, groupId);
  const [member] = asSeen(call, groupId, [personId]);
  if (!member) throw notFound();
  return { member };
}

/** Earlier messages keep the profile under which they were written. */
function updateProfile(body: Body, call: Call): MemberAnswer {
  const { group } = requireChat(call, text(body.group_id));
  const profile_id = ownAnonymousProfile(call, body.profile_id);
  const allowsProfiles =
    group.group_type === 'OPEN_CHAT' && fromJson<Body>(group.info, {}).allow_anonymous_account === true;
  // Going back to one's own account is allowed in every kind of chat; a profile needs an open chat
  // whose info says exactly `true`.
  if (profile_id && !allowsProfiles) throw forbidden();
  changeMember(call, group.id, call.me, { profile_id });
  return announceMember(call, group.id, call.me);
}

function isolatedMembers(body: Body, call: Call): IsolatedMembersAnswer {
  const { group } = requireChatRunner(call, text(body.group_id));
  const isolated = activeMembers(call.db, group.id).filter(member => member.is_isolated === 1);
  return { isolated_members: memberRecords(call.db, isolated, call.me) };
}

function checkPassword(call: Call, group: GroupRow, given: unknown): void {
  // Failures are counted for one person in one chat, so they block neither others nor the same
  // person elsewhere.
  const tries = `password of ${group.id} by ${call.me}`;
  // Stands before the comparison: once this throws, even the right password isn't looked at.
  call.tries.check(tries);
  if (isSame(sha256(typeof given === 'string' ? given : ''), group.password ?? '')) return call.tries.forget(tries);
  // A device also asks without a password, to learn whether there is one.
  if (given) call.tries.failed(tries);
  throw new Refusal(Code.PRECONDITION_FAILED, 'chat_password_wrong');
}

function joinOpenChat(body: Body, call: Call): GroupRecord {
  const groupId = text(body.group_id);
  const group = findGroup(call.db, groupId);
  // Unknown chats, deleted ones and those of another kind get the same answer, so it doesn't tell
  // which of these it was.
  if (group?.group_type !== 'OPEN_CHAT' || group.status === 'DELETED') throw notFound('chat_finished');
  // Whoever is in already gets the chat at once: no password, no limit, no second history line.
  if (findMember(call.db, groupId, call.me)?.is_active === 1) return groupFor(call, groupId);
  if (asksForPassword(group)) checkPassword(call, group, body.password);
  // A missing or unreadable `max_member` gives NaN; that and 0 both turn into Infinity, so there
  // is no limit. With 100, the hundredth member still gets in and the next is refused.
  const most = numberOrNaN(fromJson<Body>(group.info, {}).max_member) || Infinity;
  if (activeMembers(call.db, groupId).length >= most) throw forbidden('chat_full');
  const profile_id = ownAnonymousProfile(call, body.profile_id);
  if (profile_id && fromJson<Body>(group.info, {}).allow_anonymous_account !== true) throw forbidden();
  addMember(call, groupId, call.me, { profile_id });
  addHistory(call, groupId, call.me, 'GROUP_JOIN_MEMBER');
  return groupFor(call, groupId);
}

const memberRoutes: Routes = {
  'member/add': forMembers((body, call) => invite(call, text(body.group_id), ids(body.members), false)),
  'member/remove': forMembers(removeMembers),
  'member/leave': forMembers(leave),
  'member/promote': forMembers(changeRoles('ADMIN')),
  'member/demote': forMembers(changeRoles('MEMBER')),
  'member/update-mute-setting': forMembers(mute),
  'member/update-group-pin': forMembers(pin),
  'member/update-translate-setting': forMembers((body, call) => {
    const { group } = requireChat(call, text(body.group_id));
    // Stored as JSON text in whatever shape it came. No event goes to the caller's other devices,
    // unlike with mute and lock.
    changeMember(call, group.id, call.me, { translate_setting: asJson(body.translate_setting) });
    return groupFor(call, group.id);
  }),
  'member/update-profile': forMembers(updateProfile),
  'member/lock': forMembers(lock),
  'member/isolate': forMembers(isolate),
  'member/isolated-members': forMembers(isolatedMembers),
  'member/join-open-chat': forMembers(joinOpenChat),
};

/** The history line is enough for members, and the caller's other devices catch up with the next list of chats. */
const unannounced: PlainCall = { withholds: event => event === 'GroupNewHistoryNoLog' };

const plain: PlainRules = {
  calls: {
    'member/add': unannounced,
    'member/remove': arbitraryAnswer,
    'member/leave': {
      ...arbitraryAnswer,
      // Withholding depends on the content as well, because the kind of history line stands in its
      // `action`, not in the event's name.
      withholds: (event, { content }) =>
        event === 'MyselfSeenMessage' || asBody(content).action === 'GROUP_REMOVED_MEMBERS',
    },
    'member/promote': arbitraryAnswer,
    'member/demote': arbitraryAnswer,
    'member/isolate': unannounced,
    'member/update-profile': unannounced,
    'member/update-mute-setting': unannounced,
    'member/update-group-pin': arbitraryAnswer,
    'member/update-translate-setting': arbitraryAnswer,
    'member/lock': { ...arbitraryAnswer, ...unannounced },
  },
  records: [
    {
      has: ['member_id', 'role', 'latest_seen'],
      // The chat is the one in whose record, or answer, the member stands.
      becomes: withoutField('id', 'group_id'),
    },
  ],
};

/**
 * One row for each person and chat, kept after a removal. If an anonymous profile is deleted,
 * `profile_id` becomes NULL and the member goes by the account again. members_by_person is needed
 * because the primary key starts with `group_id` and can't serve a search by person.
 */
const tables = `
CREATE TABLE IF NOT EXISTS members (
  group_id TEXT NOT NULL REFERENCES groups (id) ON DELETE CASCADE,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  profile_id TEXT REFERENCES anonymous_profiles (id) ON DELETE SET NULL,
  role TEXT NOT NULL DEFAULT 'MEMBER',
  is_active INTEGER NOT NULL DEFAULT 1,
  is_staff INTEGER NOT NULL DEFAULT 0,
  is_isolated INTEGER NOT NULL DEFAULT 0,
  is_lock INTEGER NOT NULL DEFAULT 0,
  is_hidden INTEGER NOT NULL DEFAULT 0,
  pinned INTEGER NOT NULL DEFAULT -1,
  mute_until INTEGER NOT NULL DEFAULT 0,
  translate_setting TEXT,
  latest_seen INTEGER NOT NULL DEFAULT 0,
  latest_received INTEGER NOT NULL DEFAULT 0,
  sees_after INTEGER NOT NULL DEFAULT 0,
  joined_at INTEGER NOT NULL,
  changed INTEGER NOT NULL,
  PRIMARY KEY (group_id, person_id)
);
CREATE INDEX IF NOT EXISTS members_by_person ON members (person_id);
`;

export const membersFeature: Feature = { tables, routes: { chat: memberRoutes }, plain };
