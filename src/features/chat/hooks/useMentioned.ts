import { inArray } from 'drizzle-orm';
import { database } from '@/core/storage/database/database';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { userSchema, type UserModel } from '@/core/storage/tables/profiles';
import type { GroupMember } from '../data/members/observePeople';

/**
 * The mentioned people that are stored, undefined while they are read. Those who aren't among the chat's members, such
 * as somebody who has left, come from the database.
 */
export function useMentioned(
  ids: readonly string[],
  members: readonly GroupMember[],
): readonly UserModel[] | undefined {
  const present = members.flatMap(({ user }) => (user && ids.includes(user.id) ? [user] : []));
  const others = ids.filter(id => !present.some(user => user.id === id));
  const stored = useLiveQuery(
    others.length > 0
      ? { key: others.join(' '), observe: () => database.query(userSchema, inArray(userSchema.id, others)).observe() }
      : undefined,
  );
  if (others.length === 0) return present;
  return stored && [...present, ...stored];
}
