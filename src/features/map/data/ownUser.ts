import { eq } from 'drizzle-orm';
import type { UserRecord } from '@/core/network/answers/profiles';
import { database } from '@/core/storage/database/database';
import { onLocalDataCleared } from '@/core/storage/personal';
import { getUid } from '@/core/storage/signInKeys';
import { userSchema } from '@/core/storage/tables/profiles';

let known: UserRecord | undefined;
onLocalDataCleared(() => (known = undefined));

/** Reads the signed-in person's own record, so that their new like has its face. */
export async function readOwnUser(): Promise<void> {
  const uid = getUid();
  if (!uid) return;
  const [user] = await database.query(userSchema, eq(userSchema.id, uid)).fetch();
  if (user) known = { id: uid, name: user.name, avatar: user.avatar, phone: user.phone };
}

/** Until it has been read, it has only the id. */
export function ownUser(): UserRecord {
  const id = getUid() ?? '';
  return known?.id === id ? known : { id };
}
