import i18n from '@/core/i18n/i18n';
import { getRefreshToken, getToken, setRefreshToken, setToken } from '@/core/storage/signInKeys';
import { myEmitter } from '@/core/utils/emitter';
import { isPlainRecord } from '@/core/utils/values';
import { ResponseCode } from './envelope';
import { asFailure, brokenFailure, RequestFailure } from './failure';
import { isAnsweredForAll } from './parseBody';

const ATTEMPTS = 3;

const refreshListeners: (() => void)[] = [];

/** For what else hangs on the token, such as the socket's registration. */
export const onTokenRefreshed = (listener: () => void) => void refreshListeners.push(listener);

/** 401, or an envelope that says no. A server that is down or busy hasn't refused anybody. */
const isRefusal = ({ reason, code = 0 }: RequestFailure) =>
  code === ResponseCode.UNAUTHORIZED ||
  (reason === 'refused' &&
    code !== ResponseCode.MAINTENANCE &&
    code !== ResponseCode.REQUIRE_UPDATE &&
    !(code >= 500 && code < 600));

export const expiredFailure = () =>
  new RequestFailure('status', {
    code: ResponseCode.UNAUTHORIZED,
    message: i18n.t('msg_token_expired_please_login_again'),
  });

/** Told at each 401 and once more at the end: whoever listens signs out only once. */
const endSignIn = () => void myEmitter.emit('ACTION_LOGOUT', { key: 'LOGOUT' });

/**
 * Ends with new tokens in storage, or fails. A sign-in ends only when the server refuses it: without an answer the
 * tokens stay, since signing out deletes what hasn't been sent yet.
 */
async function refresh(ask: (refreshToken: string | null | undefined) => Promise<unknown>): Promise<void> {
  const used = getRefreshToken();
  let lastFailure = brokenFailure('unreadable');
  let isRefused = false;
  // Whoever has signed out or in meanwhile must neither get the former person's tokens nor be signed out for them.
  const stopIfSignedOut = () => {
    if (getRefreshToken() !== used || !getToken()) throw isRefused ? expiredFailure() : new RequestFailure('cancelled');
  };

  for (let attempt = 0; attempt < ATTEMPTS; attempt++) {
    const { answer, failure } = await ask(used).then(
      answer => ({ answer, failure: undefined }),
      (error: unknown) => ({ answer: undefined, failure: asFailure(error) }),
    );
    stopIfSignedOut();

    if (isPlainRecord(answer) && typeof answer.token === 'string' && answer.token) {
      if (typeof answer.refresh_token === 'string' && answer.refresh_token) setRefreshToken(answer.refresh_token);
      setToken(answer.token);
      refreshListeners.forEach(listener => listener());
      return;
    }
    if (!failure) continue;
    lastFailure = failure;
    isRefused ||= isRefusal(failure);
    if (failure.reason === 'status' && failure.code === ResponseCode.UNAUTHORIZED) endSignIn();
    stopIfSignedOut();
    if (isAnsweredForAll(failure.code)) break;
  }

  if (!isRefused) throw lastFailure;
  endSignIn();
  throw expiredFailure();
}

let pending: Promise<void> | undefined;

/** One for all clients: a call that finds its token expired while this runs waits for the same end. */
export function refreshToken(ask: Parameters<typeof refresh>[0]): Promise<void> {
  pending ??= refresh(ask).finally(() => {
    pending = undefined;
  });
  return pending;
}
