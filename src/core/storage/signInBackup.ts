import { secrets } from '@/core/platform/secrets';
import { runWithTimeout } from '@/core/utils/timing';
import { accessorsOf, itemsIn } from './keyValue';
import type { LoginAnswer } from './signInKeys';

/*
 * A browser writes `localStorage` out some seconds late, so a kill can undo a sign-in, a token refresh or a sign-out,
 * while the database keeps what followed. Each of these steps is therefore numbered, and also written to a backup that
 * reaches the disk at once. If the backup has the higher number at the next start, the steps in between were lost.
 */

interface Steps {
  last: number;
  /** The number of the last sign-out, or 0. */
  lastSignOut: number;
}

export interface SignInBackup extends Steps {
  /** Missing while nobody is signed in. */
  signIn?: LoginAnswer;
}

/** The only secret that stays after a sign-out. */
export const STEPS = 'SIGN_IN_STEPS';
const [setSteps, getSteps] = accessorsOf<Steps>(STEPS, itemsIn(secrets));
const storedSteps = () => getSteps() ?? { last: 0, lastSignOut: 0 };
const nextSteps = () => ({ ...storedSteps(), last: storedSteps().last + 1 });

/** A backup that hangs must not keep the app from starting or refreshing. */
const PATIENCE = 10_000;

let lastWrite = Promise.resolve();

/** Never rejects: signing in and out must work on a full disk too. */
function write(next: SignInBackup): Promise<void> {
  const { backup } = secrets;
  if (!backup) return lastWrite;
  // Old tokens must not stay behind, and deleting needs no room.
  const written = backup.write(JSON.stringify(next)).catch(() => backup.write(undefined));
  lastWrite = runWithTimeout(written, PATIENCE).catch(error => console.warn('CheckSignIn: no backup written', error));
  return lastWrite;
}

function takeStep(steps: Steps, signIn?: LoginAnswer) {
  if (!secrets.backup) return;
  void write({ ...steps, signIn });
  setSteps(steps);
}

/** Call it after the stored sign-in has changed. */
export const backUpSignIn = (signIn: LoginAnswer | undefined) => takeStep(nextSteps(), signIn);

/** Call it after the stored sign-in was deleted. */
export function backUpSignOut() {
  const { last } = nextSteps();
  takeStep({ last, lastSignOut: last });
}

/** Resolves once a sign-in that isn't stored yet would survive a kill. */
export const backUpAhead = (signIn: LoginAnswer) => write({ ...nextSteps(), signIn });

/** Resolves once the last step would survive a kill. */
export const whenBackedUp = () => lastWrite;

/** Never rejects. */
export async function readSignInBackup(): Promise<SignInBackup | undefined> {
  try {
    const text = secrets.backup && (await runWithTimeout(secrets.backup.read(), PATIENCE));
    return text ? (JSON.parse(text) as SignInBackup) : undefined;
  } catch (error) {
    console.warn('CheckSignIn: the backup could not be read', error);
    return undefined;
  }
}

/** What a kill has undone, if anything: a sign-out, the sign-in as it was last, or first one and then the other. */
export function findLostSteps(backup: SignInBackup | undefined) {
  if (!backup) return undefined;
  // A browser on a full disk can lose all settings and keep the database, which knows every step but perhaps the last.
  if (!getSteps()) setSteps({ last: backup.last - 1, lastSignOut: backup.lastSignOut });
  const { last } = storedSteps();
  if (!(backup.last > last)) return undefined;
  return { hasSignedOut: backup.lastSignOut > last, signIn: backup.signIn };
}
