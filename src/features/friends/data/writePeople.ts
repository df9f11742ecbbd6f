import { database } from '@/core/storage/database/database';
import type { Operation } from '@/core/storage/database/operations';
import { noChanges, storeProfiles, type ProfileInput } from '@/features/people/data/storeProfiles';
import { passOn } from './passOn';

/** Whoever shows people sees what is in the database, so a write that fails has nobody to be told to. */
export async function writePeople(...operations: Operation[]): Promise<void> {
  try {
    await database.write(...operations);
  } catch (error) {
    console.error('CheckSocial: people were not stored', error);
  }
}

/** The same for profiles. Resolves once they are stored, and has chats and planner follow what is new in them. */
export async function writeProfiles(profiles: readonly ProfileInput[], ...more: Operation[]): Promise<void> {
  const changes = noChanges();
  await writePeople(...storeProfiles(profiles, changes), ...more);
  passOn(changes);
}
