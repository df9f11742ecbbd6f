import { and, eq } from 'drizzle-orm';
import { database } from '@/core/storage/database/database';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { userSchema, type UserModel } from '@/core/storage/tables/profiles';

/**
 * What the person's chats show of a member with this id who takes part under another name. Null if they know of none,
 * undefined until that is read.
 */
export function useAnonymousMember(id: string): UserModel | null | undefined {
  const members = useLiveQuery(
    database.query(userSchema, and(eq(userSchema.id, id), eq(userSchema.is_default, false))),
  );
  return members && (members[0] ?? null);
}
