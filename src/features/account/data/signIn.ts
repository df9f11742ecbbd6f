import { call, put, takeLatest } from 'redux-saga/effects';
import { runPendingActionAfterLogin } from '@/core/navigation/loginGate';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { SaltedStepAnswer, SignInAnswer } from '@/core/network/answers/account';
import { asFailure } from '@/core/network/failure';
import { authApi } from '@/core/network/services/registry';
import {
  ConnectionState,
  connectSocket,
  isSocketConnected,
  setConnectionState,
} from '@/core/network/socket/connection';
import { deepLinks } from '@/core/platform/deepLinks';
import { setLocalStorageItem } from '@/core/storage/keyValue';
import { getUid, isLoggedApp, saveAuthValidateResponse, saveReferralCode } from '@/core/storage/signInKeys';
import { store } from '@/core/store/store';
import type { Watcher } from '@/core/store/watchers';
import { hideLoading } from '@/core/utils/feedback';
import { getDeviceId, getDeviceName } from '@/core/utils/identity';
import { encryptPasswordLogin, proveDigest } from '@/core/utils/passwordHash';
import { checkAuth, login, loginAnonymous, loginTovik } from './accountActions';
import { initAuth, loginFailure, loginSuccess, toggleLoading } from './authSlice';
import { holdsDataOfAnother, noteDataOwner } from './dataOwner';
import { clearData, finishClearing } from './logout';

/** What was searched for lately, for the shops' search. */
const setRecentlyResearch = (searches: string[]) => setLocalStorageItem('DARO_RECENTLY_RESEARCH', searches);

/** Makes the connection, or has the one that a guest left open known under the new name. */
function connect() {
  if (isSocketConnected()) setConnectionState(ConnectionState.CONNECTED);
  connectSocket();
}

/** The end of every way to sign in: the answer becomes the device's sign-in, and the app opens. */
export function validateAuthSuccess(answer: SignInAnswer, referralCode?: string) {
  // A forgotten password can be set while somebody else is signed in, and a sign-in can end without a sign-out.
  if (holdsDataOfAnother(String(answer.uid))) clearData();
  finishClearing();
  if (referralCode) {
    saveReferralCode(referralCode);
    // The invitation has been answered.
    deepLinks.forget();
  }
  saveAuthValidateResponse(answer);
  noteDataOwner();
  setRecentlyResearch([]);
  store.dispatch(loginSuccess({ uid: String(answer.uid) }));
  hideLoading();
  // Nothing of the way here stays open: its screens hold a password.
  navigate(ScreenConstant.MAIN);
  connect();
  runPendingActionAfterLogin();
}

/** For callers outside the workers. The steps dispatch by themselves, so they serve both. */
export const validateAuthSuccessV2 = validateAuthSuccess;

/** Two steps: the server gives a salt and a question, and the answer proves the password without telling it. */
function* handleLogin({ payload }: ReturnType<typeof login>): Generator {
  const { phone, password: typed } = payload;
  // The watcher keeps its last action in memory, which must not hold a password.
  Object.assign(payload, { phone: '', password: '' });
  yield put(toggleLoading(true));
  try {
    const named = { account: phone, device_id: getDeviceId() };
    const { salt, verify_code } = (yield call(authApi.login, named)) as SaltedStepAnswer;
    const password = encryptPasswordLogin(typed, salt, verify_code);
    const proof = { ...named, device_name: getDeviceName(), password };
    const answer = (yield call(authApi.loginValidate, proof)) as SignInAnswer;
    validateAuthSuccess(salt ? { ...answer, salt } : answer);
  } catch (error) {
    yield put(loginFailure(asFailure(error).message));
  }
  yield put(toggleLoading(false));
}

/** The same with a password's digest. Shows whether a new password is in force, and opens no screen. */
export async function signInWith(account: string, digest: string): Promise<SignInAnswer> {
  const named = { account, device_id: getDeviceId() };
  const { salt, verify_code } = await authApi.login(named);
  const proof = { ...named, device_name: getDeviceName(), password: proveDigest(digest, verify_code) };
  return { ...(await authApi.loginValidate(proof)), salt };
}

function* handleLoginTovik({ payload }: ReturnType<typeof loginTovik>): Generator {
  yield put(toggleLoading(true));
  try {
    const request = { token: payload.token, device_name: getDeviceName() };
    validateAuthSuccess((yield call(authApi.loginTovik, request)) as SignInAnswer);
  } catch (error) {
    yield put(loginFailure(asFailure(error).message));
  }
  yield put(toggleLoading(false));
}

function* handleLoginAnonymous({ payload }: ReturnType<typeof loginAnonymous>): Generator {
  const { request, callback } = payload;
  callback?.onStart?.();
  try {
    const answer = (yield call(authApi.loginAnonymous, request)) as SignInAnswer;
    clearData();
    saveAuthValidateResponse(answer, true);
    setRecentlyResearch([]);
    yield put(loginSuccess({ uid: String(answer.uid), isAnonymous: true }));
    connect();
    callback?.onSuccess?.(answer);
  } catch (error) {
    callback?.onFailure?.(error);
  }
}

function* handleCheckAuth(): Generator {
  try {
    yield put(initAuth({ loggedIn: isLoggedApp(), uid: getUid() }));
  } catch (error) {
    yield put(loginFailure(asFailure(error).message));
  }
}

export const watchCheckAuth: Watcher = function* () {
  yield takeLatest(checkAuth, handleCheckAuth);
};
export const watchLoginTovik: Watcher = function* () {
  yield takeLatest(loginTovik, handleLoginTovik);
};
export const watchLogin: Watcher = function* () {
  yield takeLatest(login, handleLogin);
};
export const watchLoginAnonymous: Watcher = function* () {
  yield takeLatest(loginAnonymous, handleLoginAnonymous);
};
