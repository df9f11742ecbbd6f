import type { PayloadAction } from '@reduxjs/toolkit';
import { call, put, select, takeLeading } from 'redux-saga/effects';
import type { RootState } from '@/app/store';
import { onGotoMore } from '@/core/navigation/navigation';
import { authApi } from '@/core/network/services/registry';
import { logoutSocket } from '@/core/network/socket/connection';
import { deepLinks } from '@/core/platform/deepLinks';
import { files } from '@/core/platform/files';
import { phoneSignIn } from '@/core/platform/phoneSignIn';
import { seenContent } from '@/core/platform/seenContent';
import { clearDatabase, clearZustandStore } from '@/core/storage/clearData';
import { stopAllObservables } from '@/core/storage/database/lifecycle';
import { saveNeedClearData } from '@/core/storage/settings';
import { whenBackedUp } from '@/core/storage/signInBackup';
import { clearProviderWhenLogout, clearStorageWhenLogout, isLoggedApp, LOGIN_STATE } from '@/core/storage/signInKeys';
import { logout, personalDataCleared } from '@/core/store/personalData';
import { store } from '@/core/store/store';
import { closeAllModals, hideLoading, showLoading } from '@/core/utils/feedback';
import { getChatStore } from '@/features/chat/data/store/chatStore';
import { stopNotifications } from '@/features/notifications/data/stopNotifications';
import { logoutSuccess } from './authSlice';

/** The database still holds what the last person left: emptying it has failed. */
let isLeftBehind = false;

async function emptyDatabase() {
  isLeftBehind = !(await clearDatabase());
  // Should the app end before the next sign-in, its next start empties the database.
  if (isLeftBehind) saveNeedClearData(true);
}

/** To be called before a new person's first write, which then waits behind it. */
export function finishClearing() {
  if (isLeftBehind) void emptyDatabase();
}

/** The icons for memos are the same for everybody. */
function emptyStores() {
  const icons = getChatStore().getIconMemos();
  void clearZustandStore();
  if (icons) getChatStore().setIconMemos(icons);
}

/** Ends the sign-in of the service that proves phone numbers. */
export function logoutFirebase() {
  phoneSignIn.signOut().catch(() => {});
}

/**
 * Takes everything from this device that the person leaves behind. Nothing waits for the database: later writes line up
 * behind its emptying, and what was begun before is stopped by the generation, which goes up here.
 */
export function clearData() {
  stopAllObservables();
  void emptyDatabase();
  clearStorageWhenLogout();
  clearProviderWhenLogout();
  emptyStores();
  store.dispatch(personalDataCleared());
  Promise.all([files.clear(), seenContent.clear()]).catch(() =>
    console.warn('CheckSignIn: the files were not all removed'),
  );
  logoutFirebase();
  logoutSocket();
  void stopNotifications();
}

let isUnderWay = false;

/** The server is being told; the tokens are still stored. */
export const isLoggingOut = () => isUnderWay;

export function* handleLogout({ payload }: PayloadAction<{ ignoreNavigateLogin?: boolean } | undefined>): Generator {
  const loginState = yield select((state: RootState) => state.auth.loginState);
  // An expired sign-in is told several times, and a late word of it must not end the next person's.
  if (loginState === LOGIN_STATE.NOT_LOGIN && !isLoggedApp()) return;

  isUnderWay = true;
  showLoading();
  try {
    yield call(authApi.logout);
  } catch {
    // Without the server, the person leaves this device all the same.
  } finally {
    isUnderWay = false;
    clearData();
    // A sign-in can expire while a dialog shows something of the person's. Screens that the caller has chosen don't.
    if (!payload?.ignoreNavigateLogin) closeAllModals();
    // The main screen opens the latest link whenever it mounts, and would do so for the next person.
    deepLinks.forget();
    yield put(logoutSuccess());
    if (!payload?.ignoreNavigateLogin) onGotoMore();
    // Whoever sees that they are signed out must stay so, even if the app is killed.
    yield call(whenBackedUp);
    hideLoading();
  }
}

/** One at a time: whoever asks again while the first runs gets what they want from it. */
export function* watchLogout() {
  yield takeLeading(logout, handleLogout);
}
