import { getLanguageSendServer } from '@/core/i18n/languages';
import { getLoginState, getToken, getTokenAnonymous, getTokenTemp, LOGIN_STATE } from '@/core/storage/signInKeys';
import { getTimeZone } from '@/core/utils/dates';
import { getAppVersionCode, getClientType, getDeviceId } from '@/core/utils/identity';
import { AppType } from './envelope';
import { AuthPath } from './services/authPath';

export const headerConstants = {
  HEADER_CLIENT_TYPE: 'x-client-type',
  /** Declared by the protocol, and never sent. */
  HEADER_CLIENT_VERSION: 'x-client-ver',
  HEADER_CLIENT_LANGUAGE: 'Accept-Language',
  HEADER_TIMEZONE: 'x-client-tz',
  HEADER_APP_TYPE: 'x-app-type',
  HEADER_APP_VER: 'x-app-ver',
  HEADER_ACCESS_TOKEN: 'x-access-token',
  HEADER_DEVICE_ID: 'x-device-id',
  /** By this a back-end can tell a request that comes again. */
  HEADER_REQUEST_ID: 'x-request-id',
} as const;

let readLoginState = getLoginState;

/**
 * Storage can't distinguish a guest from a signed-out user. The auth slice can, so the account feature registers it.
 */
export function registerLoginState(read: typeof getLoginState) {
  readLoginState = read;
}

export const isGuest = () => readLoginState() === LOGIN_STATE.ANONYMOUS;

/** Setting a password uses the temporary token from the reset, even while a user is signed in. */
export function getCurrentToken(path?: string): string | null | undefined {
  if (path === AuthPath.ACCOUNT_SETUP_PASSWORD) return getTokenTemp();
  return isGuest() ? getTokenAnonymous() : getToken();
}

/** Computed per request, so that a change of language or time zone applies immediately. */
export const clientHeaders = () => ({
  [headerConstants.HEADER_CLIENT_TYPE]: getClientType(),
  [headerConstants.HEADER_CLIENT_LANGUAGE]: getLanguageSendServer(),
  [headerConstants.HEADER_TIMEZONE]: String(getTimeZone()),
  [headerConstants.HEADER_APP_TYPE]: String(AppType.MOBILE),
  [headerConstants.HEADER_APP_VER]: getAppVersionCode(),
  [headerConstants.HEADER_DEVICE_ID]: getDeviceId(),
});
