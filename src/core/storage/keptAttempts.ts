import { sha256 } from '@/core/utils/digests';
import { getLocalStorageItem, setLocalStorageItem, storage } from './keyValue';
import { personal } from './personal';

/*
 * What has been posted while nobody knows yet whether the server has it. An attempt outlives the end of the app, as the
 * draft does that the person finds in the form again.
 */

/** In milliseconds. Whoever writes the same much later wants it twice. */
const HOUR = 3_600_000;

/** In memory too, because the storage may be full. */
const attempts = personal(new Map<string, unknown>());

/** A name can hold what somebody has written, or an account number. A sign-out deletes the key. */
const keyOf = (name: string) => `DARO_ATTEMPT_${sha256(name)}`;

/**
 * After a restart, a form that says something else may be about another thing. So an attempt from before counts only if
 * it `isSame`.
 */
export function getAttempt<Attempt extends object>(name: string, isSame: (attempt: Attempt) => boolean) {
  const kept = attempts.has(name) ? undefined : getLocalStorageItem<Attempt>(keyOf(name));
  if (kept && isSame(kept)) attempts.set(name, kept);
  return attempts.get(name) as Attempt | undefined;
}

/** What was written in a draft expires with that, and not by itself. */
export function keepAttempt(name: string, attempt: object, expires = true) {
  attempts.set(name, attempt);
  try {
    setLocalStorageItem(keyOf(name), attempt, expires ? HOUR : undefined);
  } catch (error) {
    console.debug('CheckAttempt: no room to keep it', error);
  }
}

export function forgetAttempt(name: string) {
  attempts.delete(name);
  storage.delete(keyOf(name));
}
