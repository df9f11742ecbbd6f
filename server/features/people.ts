/*
 * Reads accounts and what people are to each other, and shapes both for the viewer. A relation
 * belongs to one side: the row from A to B holds A's view, and B's view is a separate row that may
 * differ or not exist. Blocking, nicknames and names from contacts all rest on this direction, so
 * the order of the two ids matters in each lookup.
 */
import type {
  AccountSettings,
  Audience,
  FriendshipRecord,
  ProfileRelation,
  UserRecord,
} from '@/core/network/answers/profiles';
import { hideableFields, type HideableField } from '@/features/people/constants/personFields';
import { serverTime } from '../kernel/changeClock';
import { ANY_OF, asJson, fromJson, type Database } from '../kernel/database';
import { notFound } from '../kernel/refusal';

/**
 * The settings are JSON text, which shownFields parses on each call. The row also holds salt,
 * password and pin, so it isn't an answer in itself: userRecord copies out the fields that others
 * get.
 */
export interface Person {
  id: string;
  phone: string | null;
  email: string | null;
  acc_type: 'normal' | 'anonymous';
  name: string;
  avatar: string;
  country: string;
  target_language: string;
  gender: number;
  birthday: string | null;
  status: string;
  address: string | null;
  settings: string;
  planner_settings: string;
  salt: string;
  password: string | null;
  pin: string | null;
  refer_code: string;
  referred_by: string | null;
  need_clear_data: number;
  latitude: number | null;
  longitude: number | null;
  created_at: number;
  updated_at: number;
  delete_at: number | null;
}

/**
 * A row can exist without a type, for instance when relate has stored only a contact_name for a
 * stranger. Finding a row therefore doesn't mean friendship. The labels are a JSON list.
 */
export interface Relation {
  person_id: string;
  other_id: string;
  type: ProfileRelation | null;
  nickname: string | null;
  labels: string;
  contact_name: string | null;
  follows: number;
  unsuggested: number;
  since: number;
}

export const findPerson = (db: Database, id: string): Person | undefined =>
  db.one<Person>('SELECT * FROM people WHERE id = ?', id);

export function requirePerson(db: Database, id: string): Person {
  const person = findPerson(db, id);
  if (!person) throw notFound('person_unknown');
  return person;
}

/** What one person has to do with each of the others. */
export function relationsOf(db: Database, personId: string, others: string[]): Map<string, Relation> {
  if (others.length === 0) return new Map();
  const rows = db.all<Relation>(
    `SELECT * FROM relations WHERE person_id = ? AND other_id IN ${ANY_OF}`,
    personId,
    asJson(others),
  );
  return new Map(rows.map(row => [row.other_id, row]));
}

export const relationBetween = (db: Database, personId: string, otherId: string): Relation | undefined =>
  db.one<Relation>('SELECT * FROM relations WHERE person_id = ? AND other_id = ?', personId, otherId);

/** Changes one side's view; what isn't named stays. */
export function relate(db: Database, personId: string, otherId: string, change: Partial<Relation>): void {
  // Makes sure there is a row for the update to change. An existing row is left alone, so its
  // since survives unless the change names it.
  db.run(
    'INSERT OR IGNORE INTO relations (person_id, other_id, since) VALUES (?, ?, ?)',
    personId,
    otherId,
    Date.now(),
  );
  db.update('relations', change, 'person_id = ? AND other_id = ?', personId, otherId);
}

/**
 * The ids are swapped on purpose: the block is in the other person's row, not in this one's.
 */
export const isBlockedBy = (db: Database, personId: string, otherId: string): boolean =>
  relationBetween(db, otherId, personId)?.type === 'BLOCK';

/** May the viewer see what its owner shows to this audience? */
export const isAllowed = (audience: Audience | null | undefined, isFriend: boolean, isOwner: boolean): boolean =>
  isOwner || !audience || audience === 'ALL' || (audience === 'FRIENDS' && isFriend);

/** Of what people can hide, that which this person shows to a friend, to themselves or to anybody else. */
export function shownFields(person: Person, isFriend: boolean, isOwner = false): { [Field in HideableField]?: string } {
  // A setting that was never made is undefined, which isAllowed takes as open to everybody. With
  // 'FRIENDS' a stranger doesn't get the field, while a friend or the owner does.
  const settings = fromJson<AccountSettings>(person.settings, {});
  const isShown = (setting: string) => isAllowed(settings[setting] as Audience, isFriend, isOwner);
  return Object.fromEntries(
    Object.entries(hideableFields).flatMap(([field, setting]) => {
      const value = person[field as HideableField];
      return value && isShown(setting) ? [[field, value]] : [];
    }),
  );
}

export const friendshipRecord = (relation: Relation | undefined): FriendshipRecord | null =>
  relation?.type === 'FRIEND'
    ? {
        nickname: relation.nickname,
        relationship: fromJson<string[]>(relation.labels, []).join('_'),
        created_at: serverTime(relation.since),
      }
    : null;

/** What the viewer's lists and chats call somebody. */
export const nameFor = (viewerId: string, { id, name }: Pick<Person, 'id' | 'name'>, db: Database): string => {
  // A nickname counts only while the two are friends. If it is empty, the contact book's name
  // comes next, then the person's own.
  const relation = relationBetween(db, viewerId, id);
  return (relation?.type === 'FRIEND' && relation.nickname) || relation?.contact_name || name;
};

/** An account as the viewer knows it; without a relation, as a stranger does. */
export const userRecord = (person: Person, relation?: Relation): UserRecord => ({
  id: person.id,
  name: person.name,
  avatar: person.avatar,
  acc_type: person.acc_type,
  country: person.country,
  target_language: person.target_language,
  is_default: true,
  ...(relation?.contact_name ? { contact_name: relation.contact_name } : {}),
});

export function peopleById(db: Database, wanted: Iterable<string>): Map<string, Person> {
  // Repeated ids are asked for once. An id without an account is simply absent from the map, so
  // callers have to expect undefined.
  const list = [...new Set(wanted)];
  if (list.length === 0) return new Map();
  const rows = db.all<Person>(`SELECT * FROM people WHERE id IN ${ANY_OF}`, asJson(list));
  return new Map(rows.map(row => [row.id, row]));
}

/** The chat between two people; with oneself it is the chat of notes to oneself. */
export const personalGroupId = (one: string, other: string): string => [one, other].sort().join('&');
