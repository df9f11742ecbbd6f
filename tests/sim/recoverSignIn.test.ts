/*
 * Checks that a sign-in backup brings back the newest sign-in state when the key-value stores are
 * lost or out of date. The variable `onDisk` plays the backup file, while `secrets` and `storage`
 * are the stores that a test sets back or empties. A test changes the sign-in, lets the backup
 * catch up, damages the stores and hands what `readSignInBackup` finds to `recoverSignIn`. The
 * outcome is then read from the stored keys, the Redux state or the database.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { joinFeatures } from '@/app/joinFeatures';
import { refreshToken } from '@/core/network/tokenRefresh';
import { secrets } from '@/core/platform/secrets';
import { database } from '@/core/storage/database/database';
import { create } from '@/core/storage/database/operations';
import { storage } from '@/core/storage/keyValue';
import { readSignInBackup, whenBackedUp } from '@/core/storage/signInBackup';
import { getRefreshToken, getToken, getUid, saveAuthValidateResponse } from '@/core/storage/signInKeys';
import { groupSchema } from '@/core/storage/tables/groups';
import { loginSuccess } from '@/features/account/data/authSlice';
import { holdsDataOfAnother } from '@/features/account/data/dataOwner';
import { clearData } from '@/features/account/data/logout';
import { recoverSignIn } from '@/features/account/data/recoverSignIn';
import { beQuiet } from '@tests/helpers/picnic';

const { store } = joinFeatures([]);
const stores = [secrets, storage];

/**
 * `write` without a text leaves `onDisk` undefined, which is how an empty backup looks here.
 */
let onDisk: string | undefined;
const backup = { read: async () => onDisk, write: async (text?: string) => void (onDisk = text) };
// `secrets` gets this very object, not a copy, so the tests below can make its writes fail by
// spying on `backup.write`.
Object.assign(secrets, { backup });

/**
 * The number in a token tells its generation: 'ann 1' comes from signing in, 'ann 2' from
 * `refresh`.
 */
const signIn = (uid: string) => saveAuthValidateResponse({ uid, token: `${uid} 1`, refresh_token: `${uid} refresh 1` });
const refresh = () => refreshToken(async () => ({ token: 'ann 2', refresh_token: 'ann refresh 2' }));

/** Runs the steps, then starts the app as after a kill that came before the key-value stores were written out. */
async function killAfter(steps: () => unknown) {
  // Taken before the steps, since this is the old state that the disk still holds after the kill.
  const before = stores.map(one => one.keys().map(key => [key, one.get(key)!] as const));
  await steps();
  // The backup may still be on its way when the steps return, and here only the stores are meant
  // to be behind.
  await whenBackedUp();
  // Emptying each store first also removes keys that the steps added. After `refresh`, for
  // example, the stores say 'ann 1' again while the backup says 'ann 2', and recovery has to
  // choose the latter.
  for (const [i, one] of stores.entries()) {
    one.keys().forEach(one.delete);
    for (const [key, text] of before[i]!) one.set(key, text);
  }
  recoverSignIn(await readSignInBackup());
}

/** Stands for all that a sign-out deletes, such as the sync marks. */
const MARK = 'DARO_MARK';
const found = () => [getUid(), getToken(), getRefreshToken(), storage.get(MARK)];

// `clearData` has to come before the mark is set, because it deletes the mark too.
beforeEach(() => {
  beQuiet();
  clearData();
  signIn('ann');
  storage.set(MARK, 'kept');
});

// The last row ends with the same uid and tokens as it began, so only the missing mark shows that
// the sign-out in between was not undone.
test.each([
  ['nothing', () => {}, ['ann', 'ann 1', 'ann refresh 1', 'kept']],
  ['a refresh', refresh, ['ann', 'ann 2', 'ann refresh 2', 'kept']],
  ['a sign-out', clearData, [undefined, undefined, undefined, undefined]],
  ["a sign-out and another's sign-in", () => (clearData(), signIn('bo')), ['bo', 'bo 1', 'bo refresh 1', undefined]],
  ['a sign-out and the same sign-in', () => (clearData(), signIn('ann')), ['ann', 'ann 1', 'ann refresh 1', undefined]],
])('a kill just after %s undoes nothing', async (_, steps, expected) => {
  await killAfter(steps);
  expect(found()).toEqual(expected);
});

// Signing out first leaves no sign-in in the snapshot that `killAfter` takes, so 'bo' can come
// from the backup alone.
test('a kill just after a sign-in opens the app signed in', async () => {
  clearData();
  await killAfter(() => signIn('bo'));
  expect(getToken()).toBe('bo 1');
  expect(store.getState().auth).toMatchObject({ loginState: 'normal', uid: 'bo' });
});

test('a tab that takes the app over shows it to whoever has signed in elsewhere meanwhile', async () => {
  for (const uid of ['bo', undefined]) {
    clearData();
    if (uid) signIn(uid);
    recoverSignIn(await readSignInBackup());
    expect(store.getState().auth).toMatchObject({ loginState: uid ? 'normal' : 'not_login', uid });
  }
  // Whoever leaves the app while it opens makes it look once more, when a guest may have been let in already.
  store.dispatch(loginSuccess({ uid: 'guest', isAnonymous: true }));
  // The loop ended signed out, so this backup names nobody. That must not turn the guest's
  // 'anonymous' into 'not_login'.
  recoverSignIn(await readSignInBackup());
  expect(store.getState().auth.loginState).toBe('anonymous');
});

test('a browser that has lost all settings keeps the chats, and nobody else gets them', async () => {
  const loseSettings = async () => {
    await whenBackedUp();
    for (const one of stores) one.keys().forEach(one.delete);
    const found = await readSignInBackup();
    // Whoever leaves the app while it opens makes it try twice, with what was found before either was done.
    for (const backup of [found, found]) recoverSignIn(backup);
    await database.write();
  };
  clearData();
  signIn('ann');
  await database.write(create(groupSchema, { id: 'chat' }));
  recoverSignIn(await readSignInBackup());
  await loseSettings();
  expect(getUid()).toBe('ann');
  expect(await database.query(groupSchema).fetch()).toHaveLength(1);

  // On a full disk there may be no backup either.
  onDisk = undefined;
  // With neither settings nor backup nobody is signed in, yet the chat stays and is still known as
  // ann's: it is another's data for bo, not for ann.
  await loseSettings();
  expect(getUid()).toBeUndefined();
  expect(await database.query(groupSchema).fetch()).toHaveLength(1);
  expect(['ann', 'bo'].map(holdsDataOfAnother)).toEqual([false, true]);

  // An earlier version has noted no owner.
  await database.setOwner(0);
  // Chats without a noted owner count as another's until `clearData` has run.
  expect(holdsDataOfAnother('bo')).toBe(true);
  clearData();
  expect(holdsDataOfAnother('bo')).toBe(false);
});

test('refreshed tokens are not used before they are on the disk, and a sign-out meanwhile leaves none', async () => {
  const { write } = backup;
  let usedMeanwhile: unknown;
  // Runs while `refreshToken` waits for its write: the new tokens reach the disk, the token in use
  // is noted, and then the sign-out comes. The refresh must end as cancelled instead of signing
  // ann in again.
  vi.spyOn(backup, 'write').mockImplementationOnce(async text => {
    await write(text);
    usedMeanwhile = getToken();
    clearData();
  });
  await expect(refresh()).rejects.toMatchObject({ reason: 'cancelled' });
  expect(usedMeanwhile).toBe('ann 1');
  expect(onDisk).not.toContain('ann');
});

test('a sign-out on a full disk leaves no tokens in the backup', async () => {
  // Only one write fails. `onDisk` can become undefined only through a write without text, so a
  // failed write must not be the last word.
  vi.spyOn(backup, 'write').mockRejectedValueOnce(new Error('full'));
  clearData();
  await whenBackedUp();
  expect(onDisk).toBeUndefined();
});

test('a backup that could not be kept up to date brings nothing back', async () => {
  // From here on no write changes `onDisk`, so at best it holds 'ann 1'. Recovery must prefer the
  // stores, both after the refresh and after the sign-out.
  vi.spyOn(backup, 'write').mockRejectedValue(new Error('broken'));
  await refresh();
  recoverSignIn(await readSignInBackup());
  expect(getToken()).toBe('ann 2');
  clearData();
  recoverSignIn(await readSignInBackup());
  expect(getToken()).toBeUndefined();
});
