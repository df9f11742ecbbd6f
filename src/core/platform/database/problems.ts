import { DatabaseError, type DatabaseProblem } from './types';

/** SQLite's error messages, which all drivers pass through, and one of `browserFiles.js`. */
const WORDS: readonly [RegExp, DatabaseProblem][] = [
  [/disk is full|disk quota|quota ?exceeded/i, 'full'],
  [/disk i\/o error/i, 'unreadable'],
  [/disk image is malformed|malformed database schema|not a database/i, 'damaged'],
  [/is locked/i, 'locked'],
  [/gives no files/, 'noFiles'],
  [/constraint failed|datatype mismatch|can only bind|unsupported parameter/i, 'wrongValue'],
];

export function toDatabaseError(error: unknown): DatabaseError {
  if (error instanceof DatabaseError) return error;
  const message = error instanceof Error ? error.message : String(error);
  return new DatabaseError(WORDS.find(([words]) => words.test(message))?.[1] ?? 'failed', message);
}

/** Runs a driver call and converts any failure to a `DatabaseError`. */
export async function typed<T>(call: () => T | Promise<T>): Promise<T> {
  try {
    return await call();
  } catch (error) {
    throw toDatabaseError(error);
  }
}
