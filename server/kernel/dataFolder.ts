import { accessSync, constants, existsSync, mkdirSync } from 'node:fs';
import path from 'node:path';
import Libsql from 'libsql';

export const databaseIn = (folder: string): string => path.join(folder, 'vemochat.sqlite');

/** Milliseconds in which a back-end that was just told to stop gives its folder back. */
const LEAVING = 3000;

/** Keeps the back-end from starting. Its message is for whoever has started it, and says what to do. */
export class StartProblem extends Error {}

const ELSEWHERE = 'or set DATA_DIR to another folder';

/** By the driver's and the system's names of an error. `place` is the file or folder that it names. */
const problems: [RegExp, (folder: string, place: string) => string][] = [
  [
    /SQLITE_(NOTADB|CORRUPT)/,
    folder =>
      `The database ${databaseIn(folder)} is damaged. Put a copy of it in its place, or move it away to begin with new demo data.`,
  ],
  [
    /SQLITE_(BUSY|LOCKED)/,
    folder => `Another program holds the database ${databaseIn(folder)}. Close that program, then start again.`,
  ],
  [
    /SQLITE_(FULL|IOERR)|ENOSPC|EIO/,
    folder => `The disk takes no more data in ${folder}. It may be full: make room, ${ELSEWHERE}.`,
  ],
  [
    // The last one is how the driver tells that it can't open a file.
    /SQLITE_(CANTOPEN|READONLY|PERM)|EACCES|EPERM|EROFS|ENOTDIR|EEXIST|ConnectionFailed/,
    (_, place) => `VemoChat can't write to ${place}. Allow this user to write there, ${ELSEWHERE}.`,
  ],
];

/** The same error in a sentence, if it comes from the data folder. */
export function explained(error: unknown, folder: string): unknown {
  // A port that can't be opened fails under the same names as a file.
  if (!(error instanceof Error) || error instanceof StartProblem || 'port' in error) return error;
  const { code, path: place = folder, message }: NodeJS.ErrnoException = error;
  const sentence = problems.find(([pattern]) => pattern.test(`${code} ${message}`))?.[1](folder, place);
  return sentence ? new StartProblem(sentence, { cause: error }) : error;
}

/**
 * Two back-ends in one folder would overwrite each other's marks. So each holds a lock there, which the system releases
 * with the process, however that ends. Returns a way to release it earlier.
 */
export function claimFolder(folder: string): () => void {
  const file = path.join(folder, 'in-use');
  mkdirSync(folder, { recursive: true });
  // SQLite opens what is read-only without complaint, and gives everybody its lock.
  for (const place of [folder, file, databaseIn(folder)]) if (existsSync(place)) accessSync(place, constants.W_OK);
  const lock = new Libsql(file, { timeout: LEAVING });
  try {
    // Nothing is written, so there is nothing to keep a journal of, which would be left behind.
    lock.exec('PRAGMA journal_mode = OFF; BEGIN EXCLUSIVE');
  } catch (error) {
    lock.close();
    if ((error as { code?: string }).code !== 'SQLITE_BUSY') throw error;
    throw new StartProblem(
      `VemoChat already runs with the data in ${folder}, perhaps in another window. Stop it there first, ${ELSEWHERE}.`,
    );
  }
  return () => lock.close();
}
