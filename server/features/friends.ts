/*
 * Answers the calls with which people befriend, block, follow, find and knock at each other. What
 * two people have to do with each other is kept in `relations`, one row for each direction, so a
 * step that changes both sides writes two rows. A typical handler finds the other person, checks
 * the caller's own row, writes, tells the devices concerned and answers with the other's profile,
 * which is built last so that it can show the new state. Searches and suggestions read the same
 * table to leave out people who are blocked.
 */
import type {
  FolloweesAnswer,
  FollowAnswer,
  FollowersAnswer,
  FriendListsAnswer,
  FriendSuggestionsAnswer,
  PeopleNearbyAnswer,
} from '@/core/network/answers/friends';
import type { AccountSettings, ProfileRecord, ProfileRelation } from '@/core/network/answers/profiles';
import { callingCode, phoneDigits } from '../kernel/accounts';
import { forMembers, type Call, type Routes } from '../kernel/calls';
import { asJson, fromJson } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import { arbitraryAnswer, type PlainCall } from '../kernel/plain';
import { listOf, number, optionalText, page, place, text, type Body } from '../kernel/reading';
import { badRequest, forbidden, notFound } from '../kernel/refusal';
import { say, type TextKey } from '../kernel/texts';
import { distanceKm } from './distance';
import { notifyOfDeed } from './notifications';
import { isBlockedBy, relate, relationBetween, requirePerson, type Person, type Relation } from './people';
import { endBlockedInvitations } from './plannerInvitations';
import { profileRecord } from './profiles';
import { checkMayReach, reachable } from './reach';

const profilesOf = (call: Call, people: Person[]): ProfileRecord[] => people.map(person => profileRecord(call, person));

/**
 * Reads the caller's own rows, so the type is seen from the caller's side: INVITATIONS gives those
 * who have asked the caller, MY_REQUESTS those whom the caller has asked.
 */
function related(call: Call, type: ProfileRelation): Person[] {
  return call.db.all<Person>(
    `SELECT people.* FROM people JOIN relations ON relations.other_id = people.id
      WHERE relations.person_id = ? AND relations.type = ? ORDER BY people.name`,
    call.me,
    type,
  );
}

const listRelated = (type: ProfileRelation) => forMembers((_, call) => profilesOf(call, related(call, type)));

/** Tells somebody's devices what the caller has done: the other side's, or the caller's own. */
const tell = (call: Call, person: string, action: string) =>
  call.live.tell(reachable(call.db, call.me, [person]), 'FriendAction', { action, from_user: call.me });

/**
 * Two separate events, each to one person and both with the caller as from_user. The rule in
 * `open` relies on this: it tells the caller's copy from the other's by who receives it.
 */
const tellBoth = (call: Call, other: string, action: string) =>
  [other, call.me].forEach(person => tell(call, person, action));

/**
 * Refuses the caller's own id, so that the handlers that come through here never write a relation
 * of a person with themselves.
 */
function otherPerson(body: Body, call: Call): Person {
  const other = requirePerson(call.db, text(body.uid));
  if (other.id === call.me) throw badRequest();
  return other;
}

/**
 * The words are in the language of the person who reads them, not in the caller's, while from_user
 * describes the caller.
 */
function announce(call: Call, other: string, type: string, words: TextKey) {
  const [me, { target_language: language }] = [requirePerson(call.db, call.me), requirePerson(call.db, other)];
  const from_user = asJson({ id: me.id, name: me.name, avatar: me.avatar });
  notifyOfDeed(call, other, say(words, language), { type, from_user });
}

/**
 * Only writes the two rows and tells nobody; `becomeFriends` adds the events and the notification.
 */
export function becomeFriendsAtOnce({ db }: Pick<Call, 'db'>, one: string, other: string): void {
  // Read once, so that both rows give the same moment for the friendship.
  const since = Date.now();
  relate(db, one, other, { type: 'FRIEND', since });
  relate(db, other, one, { type: 'FRIEND', since });
}

function becomeFriends(call: Call, other: string) {
  becomeFriendsAtOnce(call, call.me, other);
  tellBoth(call, other, 'FRIEND_ACCEPT_REQUEST');
  announce(call, other, 'FRIEND_ACCEPT', 'friend_accepted');
}

/**
 * What happens depends on the caller's row. If the other has already asked, asking back counts as
 * accepting. If the two are friends or the caller has asked before, nothing is written or sent, so
 * a repeated request doesn't notify twice. Whoever has blocked the other must unblock them first.
 */
function request(body: Body, call: Call): ProfileRecord {
  const other = otherPerson(body, call);
  checkMayReach(call, other.id, 'friend_refused');
  const known = relationBetween(call.db, call.me, other.id)?.type;
  if (known === 'BLOCK') throw badRequest('friend_blocked');
  if (known === 'INVITATIONS') becomeFriends(call, other.id);
  if (known !== 'INVITATIONS' && known !== 'FRIEND' && known !== 'MY_REQUESTS') {
    relate(call.db, call.me, other.id, { type: 'MY_REQUESTS' });
    relate(call.db, other.id, call.me, { type: 'INVITATIONS' });
    tellBoth(call, other.id, 'FRIEND_ADD_REQUEST');
    announce(call, other.id, 'FRIEND_REQUEST', 'friend_asked');
  }
  return profileRecord(call, other);
}

/** A friendship takes along what the two have called each other. */
const nothing: Partial<Relation> = { type: null, nickname: null, labels: '[]' };

/** The steps of a friendship: what must hold between the two, what holds afterwards, and what the other side hears. */
const step = (from: ProfileRelation, action: string) => (body: Body, call: Call) => {
  const other = otherPerson(body, call);
  // The caller's row must still be in the state that the step starts from. If the asker cancels
  // first, both rows lose their type, and a late accept ends here instead of making a friendship
  // that nobody asks for any more.
  if (relationBetween(call.db, call.me, other.id)?.type !== from) throw notFound('friend_request_gone');
  if (action === 'FRIEND_ACCEPT_REQUEST') {
    becomeFriends(call, other.id);
  } else {
    // Cancelling, rejecting and ending a friendship are the same write on both sides; only the
    // action that the devices hear differs. `nothing` doesn't name `follows`, which `block` adds
    // for itself.
    relate(call.db, call.me, other.id, nothing);
    relate(call.db, other.id, call.me, nothing);
    tellBoth(call, other.id, action);
  }
  return profileRecord(call, other);
};

function block(body: Body, call: Call): ProfileRecord {
  const other = otherPerson(body, call);
  // No earlier state is required: a block replaces a friendship or an open request as well as no
  // relation at all.
  relate(call.db, call.me, other.id, { ...nothing, type: 'BLOCK', follows: 0 });
  tell(call, call.me, 'FRIEND_BLOCKED_REQUEST');
  // Somebody who has blocked this person, too, keeps them blocked.
  if (!isBlockedBy(call.db, call.me, other.id)) {
    relate(call.db, other.id, call.me, { ...nothing, follows: 0 });
    // The other side hears the same action as when a friendship ends, so the event doesn't mention
    // a block.
    tell(call, other.id, 'FRIEND_DELETE_RELATIONSHIP');
  }
  // Comes after the writes, because it isn't told whom the caller has just blocked.
  endBlockedInvitations(call);
  return profileRecord(call, other);
}

/**
 * Lifts only the caller's own block; one that the other has set is in the other's row and stays.
 * The friendship, nickname and follows that the block cleared don't come back. Without a block it
 * just answers with the profile.
 */
function unblock(body: Body, call: Call): ProfileRecord {
  const other = otherPerson(body, call);
  if (relationBetween(call.db, call.me, other.id)?.type === 'BLOCK') {
    relate(call.db, call.me, other.id, { type: null });
    tell(call, call.me, 'FRIEND_UNBLOCKED_REQUEST');
  }
  return profileRecord(call, other);
}

const follow =
  (follows: boolean) =>
  (body: Body, call: Call): FollowAnswer => {
    const other = otherPerson(body, call);
    // Only following is checked, so that somebody who can no longer reach a person can still stop
    // following them.
    if (follows) checkMayReach(call, other.id, 'friend_refused');
    relate(call.db, call.me, other.id, { follows: follows ? 1 : 0 });
    tell(call, other.id, follows ? 'FRIEND_FOLLOW' : 'FRIEND_UNFOLLOW');
    // Counted after the write, so the number takes this change into account.
    return { total_follower: profileRecord(call, other).total_follower ?? 0 };
  };

/** Those who follow a person, or those whom the person follows. */
function followPage(body: Body, call: Call, [fixed, listed]: ['other_id' | 'person_id', 'other_id' | 'person_id']) {
  const { limit, offset } = page(body);
  // An empty uid also means the caller, hence || and not ??.
  const owner = optionalText(body.uid) || call.me;
  // The page and its total share this source, so they can't disagree about who belongs to the
  // list. `fixed` is the column that holds the owner, `listed` the one whose people are returned.
  const source = `people JOIN relations ON relations.${listed} = people.id WHERE relations.${fixed} = ? AND follows = 1`;
  const rows = call.db.all<Person>(
    `SELECT people.* FROM ${source} ORDER BY people.name LIMIT ? OFFSET ?`,
    owner,
    limit,
    offset,
  );
  const total = call.db.one<{ n: number }>(`SELECT count(*) n FROM ${source}`, owner)?.n ?? 0;
  return { people: profilesOf(call, rows), total };
}

/** Friends of friends, and people from the phone book, with whom there is nothing yet. */
function suggestions(body: Body, call: Call): FriendSuggestionsAnswer {
  const { limit, offset } = page(body);
  // `mine` is the caller's row about the candidate. It may be missing, which is why the join is a
  // left one and `unsuggested` needs coalesce. A type of any kind, be it friend, request or block,
  // rules the candidate out. If A is a friend of B and B of C, then A is offered C, unless C has
  // blocked A.
  const rows = call.db.all<Person>(
    `SELECT people.* FROM people
       LEFT JOIN relations mine ON mine.person_id = ?1 AND mine.other_id = people.id
      WHERE people.id <> ?1 AND people.acc_type = 'normal' AND people.phone IS NOT NULL AND delete_at IS NULL
        AND mine.type IS NULL AND coalesce(mine.unsuggested, 0) = 0
        AND NOT EXISTS (SELECT 1 FROM relations WHERE person_id = people.id AND other_id = ?1 AND type = 'BLOCK')
        AND (mine.contact_name IS NOT NULL OR EXISTS (
          SELECT 1 FROM relations friend JOIN relations theirs ON theirs.person_id = friend.other_id
           WHERE friend.person_id = ?1 AND friend.type = 'FRIEND'
             AND theirs.other_id = people.id AND theirs.type = 'FRIEND'))
      ORDER BY people.name`,
    call.me,
  );
  // The query has no limit because the total needs all rows; profiles are built for the requested
  // page only.
  const found = profilesOf(call, rows.slice(offset, offset + limit));
  return {
    total: rows.length,
    suggestions: found.map(profile => Object.assign(profile, { type: 'SUGGEST' as const })),
  };
}

function findByPhone(body: Body, call: Call): ProfileRecord {
  const person = call.db.one<Person>(
    'SELECT * FROM people WHERE phone = ? AND delete_at IS NULL',
    phoneDigits(text(body.phone)),
  );
  // Somebody who has blocked the caller gives the same answer as a number without an account, so
  // the answer doesn't reveal the block.
  if (!person || isBlockedBy(call.db, call.me, person.id)) throw notFound('phone_without_account');
  return profileRecord(call, person);
}

/**
 * A missing or empty list becomes undefined, which `nearby` takes as no filter. An empty array
 * would match nobody.
 */
const asList = (value: unknown): string[] | undefined =>
  Array.isArray(value) && value.length > 0 ? listOf(value, text) : undefined;

/** People who let their place be known, nearest first. */
function nearby(body: Body, call: Call): PeopleNearbyAnswer {
  const centre = place(body.latitude, body.longitude);
  if (!centre) throw badRequest();
  const within = body.distance === undefined ? 50 : number(body.distance);
  const [genders, languages, countries] = [body.genders, body.target_languages, body.phone_codes].map(asList);
  // A block in either direction hides the two from each other. Distance isn't part of the query,
  // so everybody else with a known place is read and measured below.
  const rows = call.db.all<Person>(
    `SELECT * FROM people WHERE latitude IS NOT NULL AND delete_at IS NULL AND id <> ?1 AND acc_type = 'normal'
        AND NOT EXISTS (SELECT 1 FROM relations WHERE type = 'BLOCK'
          AND ((person_id = people.id AND other_id = ?1) OR (person_id = ?1 AND other_id = people.id)))`,
    call.me,
  );
  const found = rows.flatMap(person => {
    const at = { latitude: person.latitude ?? 0, longitude: person.longitude ?? 0 };
    const distance = distanceKm(centre, at);
    // Every filter that was given must match, and one that wasn't counts as met through `?? true`.
    // Gender is turned into a string because `asList` has read the wanted values as text.
    const isWanted =
      distance <= within &&
      (genders?.includes(String(person.gender)) ?? true) &&
      (languages?.includes(person.target_language) ?? true) &&
      // Not by the number's beginning: with ever longer ones a hidden number could be spelled out.
      (countries?.some(code => phoneDigits(code) === callingCode(person.phone ?? '')) ?? true);
    return isWanted ? [{ ...profileRecord(call, person), location: at, distance }] : [];
  });
  return { users: found.sort((one, other) => one.distance - other.distance) };
}

/**
 * Nickname and labels belong to the caller's row alone, and the other side isn't told. A field
 * that is missing from the body stays as it is; an empty one clears what was there.
 */
function updateFriendship(body: Body, call: Call): ProfileRecord {
  const other = otherPerson(body, call);
  if (body.nickname !== undefined) {
    relate(call.db, call.me, other.id, { nickname: optionalText(body.nickname) || null });
  }
  if (body.relationship !== undefined) {
    // The labels arrive joined by underscores: family_work becomes two labels. The filter drops
    // empty pieces, so an empty text gives an empty list and not one label without a name.
    const labels = (optionalText(body.relationship) ?? '').split('_').filter(Boolean);
    relate(call.db, call.me, other.id, { labels: asJson(labels) });
  }
  return profileRecord(call, other);
}

/**
 * The type given to `step` is the caller's side of the relation. So only the one who asked can
 * cancel, and only the one who was asked can accept or reject.
 */
const friendRoutes: Routes = {
  'friend/friend-and-request-list': forMembers((_, call): FriendListsAnswer => ({
    friends: profilesOf(call, related(call, 'FRIEND')),
    invitations: profilesOf(call, related(call, 'INVITATIONS')),
    requests: profilesOf(call, related(call, 'MY_REQUESTS')),
    blocks: profilesOf(call, related(call, 'BLOCK')),
  })),
  'friend/list': listRelated('FRIEND'),
  'friend/list/request': listRelated('INVITATIONS'),
  'friend/list/blocking': listRelated('BLOCK'),
  'friend/list/suggestion': forMembers(suggestions),
  'friend/list/follower': forMembers((body, call): FollowersAnswer => {
    // Here the owner is the one being followed, so they stand in other_id and the followers in
    // person_id. The next route swaps the two.
    const { people, total } = followPage(body, call, ['other_id', 'person_id']);
    return { followers: people, total };
  }),
  'friend/list/following': forMembers((body, call): FolloweesAnswer => {
    const { people, total } = followPage(body, call, ['person_id', 'other_id']);
    return { followees: people, total };
  }),
  'friend/request': forMembers(request),
  'friend/cancel': forMembers(step('MY_REQUESTS', 'FRIEND_CANCEL_REQUEST')),
  'friend/accept': forMembers(step('INVITATIONS', 'FRIEND_ACCEPT_REQUEST')),
  'friend/reject': forMembers(step('INVITATIONS', 'FRIEND_REJECT_REQUEST')),
  'friend/delete': forMembers(step('FRIEND', 'FRIEND_DELETE_RELATIONSHIP')),
  'friend/block': forMembers(block),
  'friend/unblock': forMembers(unblock),
  'friend/follow': forMembers(follow(true)),
  'friend/unfollow': forMembers(follow(false)),
  'friend/knock': forMembers((body, call) => {
    const other = otherPerson(body, call);
    const { accept_knock_notification } = fromJson<AccountSettings>(other.settings, {});
    // Knocks need the receiver's consent: settings that don't mention them count as a refusal.
    if (!accept_knock_notification) throw forbidden('knock_refused');
    checkMayReach(call, other.id, 'knock_refused');
    announce(call, other.id, 'FRIEND_KNOCK', 'friend_knocked');
    return { is_sent: true };
  }),
  'friend/unsuggest': forMembers((body, call) => {
    // Marks only the caller's row, so the caller may still be suggested to the other person.
    relate(call.db, call.me, otherPerson(body, call).id, { unsuggested: 1 });
    return { is_removed: true };
  }),
  'friend/update': forMembers(updateFriendship),
  'friend/search/phone': forMembers(findByPhone),
  'friend/search': forMembers(nearby),
  'friend/search-on-map': forMembers(nearby),
};

/**
 * A row can exist with no type, for instance to hold a follow or a contact name, so its presence
 * alone doesn't mean that the two are connected. The primary key begins with person_id; the index
 * serves searches from the other end, such as for followers.
 */
const tables = `
-- What person_id has to do with other_id. The other side has a row of its own.
CREATE TABLE IF NOT EXISTS relations (
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  other_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  type TEXT,
  nickname TEXT,
  labels TEXT NOT NULL DEFAULT '[]',
  contact_name TEXT,
  follows INTEGER NOT NULL DEFAULT 0,
  unsuggested INTEGER NOT NULL DEFAULT 0,
  since INTEGER NOT NULL,
  PRIMARY KEY (person_id, other_id)
);
CREATE INDEX IF NOT EXISTS relations_by_other ON relations (other_id);
`;

/** The protocol leaves open what these calls answer, and whether the caller's other devices hear of them. */
const open: PlainCall = {
  ...arbitraryAnswer,
  // True for the copy that `tell` sends to the caller's own devices, where the receiver is also
  // from_user. The other person's copy has a different receiver and isn't withheld.
  withholds: (event, { from_user }, people) => event === 'FriendAction' && people.includes(String(from_user)),
};
/**
 * These names must match the route keys after friend/. Following and unfollowing aren't among
 * them; they tell only the other person.
 */
const openCalls = ['request', 'cancel', 'accept', 'reject', 'delete', 'block', 'unblock', 'knock', 'update'];

export const friendsFeature: Feature = {
  tables,
  routes: { social: friendRoutes },
  plain: { calls: Object.fromEntries(openCalls.map(step => [`friend/${step}`, open])) },
};
