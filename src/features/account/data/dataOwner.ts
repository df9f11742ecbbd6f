import { NOBODY } from '@/core/storage/database/createDatabase';
import { database } from '@/core/storage/database/database';
import { getDataOwner } from '@/core/storage/signInKeys';
import { hashCode } from '@/core/utils/identity';

/*
 * Whose chats the device holds. The settings say it, and so does the database, since a browser on a full disk can lose the
 * settings and keep the database.
 */

/** Call it at each start, and after a sign-in. */
export function noteDataOwner() {
  const owner = getDataOwner();
  if (!owner) return;
  database.setOwner(hashCode(owner)).catch(error => console.debug('CheckSignIn: the owner is not noted yet', error));
}

export function holdsDataOfAnother(uid: string): boolean {
  const owner = getDataOwner();
  return owner ? owner !== uid : ![NOBODY, hashCode(uid)].includes(database.owner);
}
