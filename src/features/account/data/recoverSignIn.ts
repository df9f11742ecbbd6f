import { findLostSteps, type SignInBackup } from '@/core/storage/signInBackup';
import { getUid, isLoggedApp, LOGIN_STATE, saveAuthValidateResponse } from '@/core/storage/signInKeys';
import { store } from '@/core/store/store';
import { initAuth } from './authSlice';
import { noteDataOwner } from './dataOwner';
import { clearData } from './logout';

/** Repeats a sign-out, sign-in or refresh that a kill has undone. Call it once the database is open, before any request. */
export function recoverSignIn(backup: SignInBackup | undefined) {
  const lost = findLostSteps(backup);
  if (lost?.hasSignedOut) clearData();
  if (lost?.signIn) saveAuthValidateResponse(lost.signIn);
  // Another tab may have signed in or out while this one waited for the database. A guest's state isn't stored.
  if (isLoggedApp() || store.getState().auth.loginState !== LOGIN_STATE.ANONYMOUS)
    store.dispatch(initAuth({ loggedIn: isLoggedApp(), uid: getUid() }));
  noteDataOwner();
}
