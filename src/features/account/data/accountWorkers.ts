/*
 * Carries out the account requests, from registration and password reset to deletion, as sagas
 * started by their actions. Some report loading and errors through the auth slice as well as to
 * the caller's callback, while the others go through the shared `worker` helper. Requests that set
 * a password pass through `setSecret`, together with a way to check whether the new one already
 * holds. Registration and reset end by handing a sign-in answer to `validateAuthSuccess`.
 */
import type { PayloadAction, PayloadActionCreator } from '@reduxjs/toolkit';
import { call, put, takeLatest } from 'redux-saga/effects';
import { navigateToLogin } from '@/core/navigation/navigation';
import { openForms } from '@/core/navigation/openForms';
import { asFailure } from '@/core/network/failure';
import { authApi } from '@/core/network/services/registry';
import { setTokenTemp } from '@/core/storage/signInKeys';
import { logout } from '@/core/store/personalData';
import type { Watcher } from '@/core/store/watchers';
import { worker, type WorkerCallback } from '@/core/store/worker';
import { globalVariable } from '@/core/utils/globalVariable';
import { getDeviceId, getDeviceName } from '@/core/utils/identity';
import { createPassword } from '@/core/utils/passwordHash';
import { removeFirstPlus } from '@/core/utils/phone';
import { VerifyCodeType } from '../constants/accountTypes';
import * as actions from './accountActions';
import { setErrorMessage, toggleLoading } from './authSlice';
import { confirmTarget } from './changeTarget';
import { setSecret } from './setSecret';
import { signInWith, validateAuthSuccess } from './signIn';

/** The main screen greets somebody who has just registered. */
export function welcomeNewAccount() {
  globalVariable.needShowPointPopup = true;
  globalVariable.needShowAddBusinessCardSuggestion = true;
}

// --- Requests that the account screens follow through the auth slice ---

type AnswerOf<Payload> = Payload extends { callback?: WorkerCallback<infer Answer> } ? Answer : unknown;

interface FollowedRow<Payload> {
  ask: (payload: Payload) => Promise<AnswerOf<Payload>>;
  /** What the answer changes on this device. */
  done?: (answer: AnswerOf<Payload>, payload: Payload) => void;
  /** The request ends in the open app: there is no screen left to tell. */
  opensApp?: boolean;
  /** The screen shows failures by itself. */
  hasOwnError?: boolean;
}

function followed<Payload extends { callback?: WorkerCallback<never> }>(
  action: PayloadActionCreator<Payload>,
  { ask, done, opensApp, hasOwnError }: FollowedRow<Payload>,
): Watcher {
  // A newer action of the same type cancels this run where it waits. Its callbacks then stay
  // silent, and the newer run takes over the loading state.
  function* work({ payload }: PayloadAction<Payload>): Generator {
    yield put(toggleLoading(true));
    try {
      const answer = (yield call(ask, payload)) as AnswerOf<Payload>;
      // Runs before the screen hears of success, and inside the `try`: if it throws, the screen
      // gets `onFailure` although the request itself went through.
      done?.(answer, payload);
      yield put(toggleLoading(false));
      // `opensApp` holds back only the success callback. A failure is still reported, since the
      // screen is then still there.
      if (!opensApp) payload.callback?.onSuccess?.(answer as never);
    } catch (error) {
      // Set before loading ends, so the message is already in the store when the request shows as
      // over.
      if (!hasOwnError) yield put(setErrorMessage(asFailure(error).message));
      yield put(toggleLoading(false));
      payload.callback?.onFailure?.(error);
    }
  }
  return function* watch() {
    yield takeLatest(action, work);
  };
}

export const handleRegister = followed(actions.register, {
  ask: ({ account, refer_code, refer_user_id }) =>
    authApi.register({ account: removeFirstPlus(account), refer_code, refer_user_id }),
});

/** Creates the account. Whether that was done although the answer got lost is shown by signing in. */
export async function createAccount(
  send: typeof authApi.registerValidate,
  { salt, ...request }: actions.RegisterValidateRequest,
) {
  // The salt is taken out above, so `request` is sent without it.
  const { account = '', password = '' } = request;
  const device = { device_id: getDeviceId(), device_name: getDeviceName() };
  const answer = await setSecret({
    secret: password,
    // The account and device fields come after the spread and so win over fields of the same name
    // in the request. Only the sent account loses its plus; `signInWith` gets it as it was given.
    send: () => send({ ...request, account: removeFirstPlus(account), ...device }),
    checkNew: () => signInWith(account, password),
  });
  // Puts the salt back for whoever takes over the sign-in, as the request went out without it.
  return salt ? { ...answer, salt } : answer;
}

export const handleRegisterValidate = followed(actions.registerValidate, {
  ask: ({ request }) => createAccount(authApi.registerValidate, request),
  // The greeting flags are set first, because `validateAuthSuccess` leads on into the app, where
  // they are read.
  done(answer, { request }) {
    welcomeNewAccount();
    validateAuthSuccess(answer, request.refer_code);
  },
  opensApp: true,
  hasOwnError: true,
});

export const handleForgotPassword = followed(actions.forgotPassword, {
  ask: ({ phone, name, birthday }) =>
    authApi.forgotPassword({ account: removeFirstPlus(phone), device_id: getDeviceId(), name, birthday }),
});

export const handleForgotPasswordValidate = followed(actions.forgotPasswordValidate, {
  ask: ({ phone, token }) =>
    authApi.forgotPasswordValidate({
      account: removeFirstPlus(phone),
      device_id: getDeviceId(),
      device_name: getDeviceName(),
      token,
    }),
  // Kept for the next step: setting the new password goes out under this token.
  done: ({ token }) => setTokenTemp(token),
});

/** Goes out under the token of the reset, whose answer then becomes the sign-in. */
export const handleSetupPassword = followed(actions.setupPassword, {
  ask(payload) {
    const { data, account = '' } = payload;
    // Has to come before the typed password is blanked below, as the digest is made from it. Both
    // functions further down use this local digest, so blanking the payload doesn't touch them.
    // Another attempt needs a new action with the password in it.
    const password = createPassword(payload.password, data.salt);
    // As at a login: the last action stays in memory.
    payload.password = '';
    return setSecret({
      secret: password,
      // The server's answer to this request is dropped. `data`, the answer of the reset, is passed
      // on in its place, so `done` receives a sign-in whether it comes from here or from
      // `checkNew`.
      send: () => authApi.setupPassword({ password }).then(() => data),
      checkNew: () => signInWith(account, password),
    });
  },
  // Runs only on success. After a failure nothing here drops the temporary token, so another
  // attempt can still use it.
  done(signIn) {
    setTokenTemp();
    validateAuthSuccess(signIn);
  },
  opensApp: true,
});

/**
 * Returns a function, so nothing is sent until `setSecret` calls it. The same request serves for
 * the old password and for the new one.
 */
const checkPassword = (password: string) => () =>
  authApi.validatePassword({ password, action: VerifyCodeType.CHANGE_PASSWORD });

export const handleChangePasswordValidate = followed(actions.changePassword, {
  ask: ({ password, newPassword }) =>
    setSecret<unknown>({
      secret: newPassword,
      checkOld: checkPassword(password),
      send: () => authApi.changePassword({ password, new_password: newPassword }),
      checkNew: checkPassword(newPassword),
    }),
});

// --- Requests that only their caller follows ---

interface Question<Request, Answer> {
  request: Request;
  callback?: WorkerCallback<Answer>;
}

/** Sends the caller's request as it is. A newer question of the same kind replaces the older one. */
const passedOn = <Request, Answer>(
  action: PayloadActionCreator<Question<Request, Answer>>,
  send: (request: NoInfer<Request>) => Promise<NoInfer<Answer>>,
) => worker(action, { call: ({ request }: Question<Request, Answer>) => send(request), latestOf: () => true });

export const handleValidatePassword = passedOn(actions.validatePassword, authApi.validatePassword);
export const handleChangePhoneNumber = passedOn(actions.changePhoneNumber, authApi.changePhoneNumber);
export const handleChangePhoneNumberValidate = worker(actions.changePhoneNumberValidate, {
  // The request holds just the code and the token. The new number travels beside it for
  // `confirmTarget` and isn't part of what is sent here.
  call: ({ request, phone }) => confirmTarget({ phone }, () => authApi.changePhoneNumberValidate(request)),
  latestOf: () => true,
});

/** On a slow line, somebody who has deleted their account gives the reason before they are signed out. */
export const handleDeleteAccountReason = worker(actions.deleteAccountReason, {
  call: ({ request }) => authApi.deleteAccountReason(request),
  latestOf: () => true,
  outlivesSignOut: true,
});

export const handleCheckCanDeleteAccount = worker(actions.checkCanDeleteAccount, {
  call: authApi.checkCanDeleteAccount,
  latestOf: () => true,
});

/**
 * Read off the action creator, so that the worker's parameters follow when the payload changes.
 */
type Deletion = ReturnType<typeof actions.deleteAccount>['payload'];

export const handleDeleteAccount = worker(actions.deleteAccount, {
  call: ({ request }: Deletion) => authApi.deleteAccount(request),
  // Reached only once the server has accepted the deletion. The open forms are cleared before the
  // navigation, so none is still registered when the login screen is asked for. What `logout`
  // gives is returned to `worker`, not dispatched here.
  done(_, { ignoreNavigateLogin }) {
    openForms.clear();
    navigateToLogin();
    return logout({ ignoreNavigateLogin });
  },
  latestOf: () => true,
});
