/*
 * Joins chat members to their user and profile rows, and messages to their creators, as live
 * lists. The rows of a first query yield the ids they refer to, a second live query follows those
 * ids, and both results are merged in memory, so a change on either side emits a new list. Merging
 * goes through module-wide caches that hand back earlier objects. The list of a chat's active
 * members is also shared, through a map that holds it only while somebody is subscribed.
 */
import { and, eq, inArray } from 'drizzle-orm';
import type { Observable } from 'rxjs';
import { combineLatest } from 'rxjs/internal/observable/combineLatest';
import { defer } from 'rxjs/internal/observable/defer';
import { distinctUntilChanged } from 'rxjs/internal/operators/distinctUntilChanged';
import { finalize } from 'rxjs/internal/operators/finalize';
import { map } from 'rxjs/internal/operators/map';
import { shareReplay } from 'rxjs/internal/operators/shareReplay';
import { switchMap } from 'rxjs/internal/operators/switchMap';
import { database } from '@/core/storage/database/database';
import { sameEntries } from '@/core/storage/database/liveQueries';
import type { Query } from '@/core/storage/database/query';
import { groupMemberSchema, type GroupMemberModel } from '@/core/storage/tables/groupMembers';
import type { MessageModel } from '@/core/storage/tables/messages';
import { profileSchema, userSchema, type ProfileModel, type UserModel } from '@/core/storage/tables/profiles';

type Table = typeof userSchema | typeof profileSchema;

/**
 * An id without a stored row is simply missing from the map, which the callers turn into null or
 * undefined. `Row` is cast, not checked, so it must match the table passed.
 */
function rowsById<Row extends { id: string }>(
  table: Table,
  ids: readonly string[],
): Observable<ReadonlyMap<string, Row>> {
  const rows$ = database.query(table as typeof userSchema, inArray(table.id, [...ids])).observe();
  return rows$.pipe(map(rows => new Map((rows as unknown as Row[]).map(row => [row.id, row]))));
}

/** Joins rows with the rows they refer to. The second query is restarted only when the set of ids changes. */
function withReferred<Row, Referred>(
  rows$: Observable<readonly Row[]>,
  idsOf: (row: Row) => (string | null)[],
  follow: (ids: readonly string[]) => Observable<Referred>,
): Observable<[rows: readonly Row[], referred: Referred]> {
  // Sorting makes the same ids compare equal whatever the row order: members (u2, p1) and (u1,
  // null) give [p1, u1, u2]. An edit that leaves this list alone reaches the output through the
  // inner `rows$`, while the query of `follow` keeps running.
  return rows$.pipe(
    map(rows => [...new Set(rows.flatMap(idsOf))].filter(id => !!id).sort() as string[]),
    distinctUntilChanged(sameEntries),
    switchMap(ids => combineLatest([rows$, follow(ids)])),
  );
}

/**
 * Merges a row with extra fields, and returns the same object while neither has changed, so that lists skip its render.
 */
function recordMaker<Row extends object, Extra extends object>() {
  // Keyed by the row object itself, so an equal row that arrives as a new object gets a new
  // record. Entries vanish with their rows.
  const made = new WeakMap<Row, { extra: Extra; record: Row & Extra }>();
  return (row: Row, extra: Extra): Row & Extra => {
    const known = made.get(row);
    const isSame = known && (Object.keys(extra) as (keyof Extra)[]).every(name => known.extra[name] === extra[name]);
    if (isSame) return known.record;
    const record = { ...row, ...extra };
    made.set(row, { extra, record });
    return record;
  };
}

/** A member with their user and profile; null where that row isn't stored. */
export type GroupMember = GroupMemberModel & { user: UserModel | null; profile: ProfileModel | null };
const memberRecord = recordMaker<GroupMemberModel, Pick<GroupMember, 'user' | 'profile'>>();

/**
 * Member and profile ids are pooled and both tables are asked for all of them; the lookups below
 * pick the right one.
 */
const observeMemberRows = (query: Query<typeof groupMemberSchema>): Observable<GroupMember[]> =>
  withReferred(
    query.observe(),
    member => [member.member_id, member.profile_id],
    ids => combineLatest([rowsById<UserModel>(userSchema, ids), rowsById<ProfileModel>(profileSchema, ids)]),
  ).pipe(
    map(([members, [users, profiles]]) =>
      members.map(member =>
        memberRecord(member, {
          user: users.get(member.member_id) ?? null,
          profile: profiles.get(member.profile_id ?? '') ?? null,
        }),
      ),
    ),
  );

const { group_id, member_id, is_active } = groupMemberSchema;

const observedChats = new Map<string, Observable<GroupMember[]>>();

/**
 * The chat's active members. A room has many subscribers and may have hundreds of members, so all share one
 * observation.
 */
export const observeMembers = (groupId: string): Observable<GroupMember[]> =>
  defer(() => {
    const query = database.query(groupMemberSchema, and(eq(group_id, groupId), eq(is_active, true)));
    // `finalize` stands before `shareReplay`, so it runs when the shared source stops, not
    // whenever one subscriber leaves. With two subscribers, the first to go leaves the entry in
    // place and the second removes it.
    const members$ =
      observedChats.get(groupId) ??
      observeMemberRows(query).pipe(
        finalize(() => observedChats.delete(groupId)),
        shareReplay({ bufferSize: 1, refCount: true }),
      );
    observedChats.set(groupId, members$);
    return members$;
  });

/**
 * Inactive members are found too, and null is emitted while no row matches.
 */
export const observeMember = (groupId: string, memberId: string) =>
  observeMemberRows(database.query(groupMemberSchema, and(eq(group_id, groupId), eq(member_id, memberId)))).pipe(
    map(([member]) => member ?? null),
  );

/** A message with its sender; undefined if that user isn't stored. */
export type ChatMessage = MessageModel & { creator: UserModel | undefined };
const messageRecord = recordMaker<MessageModel, Pick<ChatMessage, 'creator'>>();

/** Adds `creator` to each message. */
export const withCreators = (messages$: Observable<readonly MessageModel[]>): Observable<ChatMessage[]> =>
  withReferred(
    messages$,
    message => [message.creator_id],
    ids => rowsById<UserModel>(userSchema, ids),
  ).pipe(
    map(([messages, users]) =>
      messages.map(message => messageRecord(message, { creator: users.get(message.creator_id ?? '') })),
    ),
  );
