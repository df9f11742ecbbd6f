import { database } from '@/core/storage/database/database';
import type { Operation } from '@/core/storage/database/operations';

/** Whoever shows people sees what is in the database, so a write that fails has nobody to be told to. */
export async function writePeople(...operations: Operation[]): Promise<void> {
  try {
    await database.write(...operations);
  } catch (error) {
    console.error('CheckSocial: people were not stored', error);
  }
}
