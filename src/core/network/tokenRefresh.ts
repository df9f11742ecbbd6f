import i18n from '@/core/i18n/i18n';
import { backUpRefreshedTokens, getRefreshToken, getToken, saveRefreshedTokens } from '@/core/storage/signInKeys';
import { myEmitter } from '@/core/utils/emitter';
import { TokenRefreshAnswer } from './answers/account';
import { ResponseCode } from './envelope';
import { asFailure, brokenFailure, RequestFailure } from './failure';
import { isAnsweredForAll } from './parseBody';
import { tryDecode } from './shapes';

const ATTEMPTS = 3;

const refreshListeners: (() => void)[] = [];

/** For code that depends on the token, such as the socket's registration. */
export const onTokenRefreshed = (listener: () => void) => void refreshListeners.push(listener);

/** A 401 or an error envelope. Server errors, maintenance and required updates don't mean that the token is invalid. */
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

/** Emitted at each 401 and once more at the end. The listener signs out only once. */
const endSignIn = () => void myEmitter.emit('ACTION_LOGOUT', { key: 'LOGOUT' });

/**
 * Resolves once new tokens are stored, or rejects. Signs out only if the server refuses the refresh token. After a
 * network failure the tokens are kept, because signing out deletes unsent data.
 */
async function refresh(ask: (refreshToken: string | null | undefined) => Promise<unknown>): Promise<void> {
  const used = getRefreshToken();
  let lastFailure = brokenFailure('unreadable');
  let isRefused = false;
  // After a sign-out or a new sign-in, the old person's refresh must neither store tokens nor sign anybody out.
  const stopIfSignedOut = () => {
    if (getRefreshToken() !== used || !getToken()) throw isRefused ? expiredFailure() : new RequestFailure('cancelled');
  };

  stopIfSignedOut();
  for (let attempt = 0; attempt < ATTEMPTS; attempt++) {
    const { answer, failure } = await ask(used).then(
      answer => ({ answer, failure: undefined }),
      (error: unknown) => ({ answer: undefined, failure: asFailure(error) }),
    );
    stopIfSignedOut();

    const tokens = tryDecode(TokenRefreshAnswer, answer);
    if (tokens) {
      await backUpRefreshedTokens(tokens);
      stopIfSignedOut();
      saveRefreshedTokens(tokens);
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

/** Concurrent callers share one refresh. */
export function refreshToken(ask: Parameters<typeof refresh>[0]): Promise<void> {
  pending ??= refresh(ask).finally(() => {
    pending = undefined;
  });
  return pending;
}
