import { getLanguageSendServer } from '@/core/i18n/languages';
import { getToken, getTokenAnonymous, getTokenTemp, LOGIN_STATE } from '@/core/storage/signInKeys';
import { getTimeZone } from '@/core/utils/dates';
import { getAppVersionCode, getClientType, getDeviceId } from '@/core/utils/identity';
import { AppType } from './envelope';
import { featureWork } from './featureWork';
import { AuthPath } from './services/auth';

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
} as const;

export const isGuest = () => featureWork.getLoginState() === LOGIN_STATE.ANONYMOUS;

/** A password is set with the token that the reset gave, even while somebody is signed in. */
export function getCurrentToken(path?: string): string | null | undefined {
  if (path === AuthPath.ACCOUNT_SETUP_PASSWORD) return getTokenTemp();
  return isGuest() ? getTokenAnonymous() : getToken();
}

/** Worked out anew for each request, so that a new language or time zone counts from the next one on. */
export const clientHeaders = () => ({
  [headerConstants.HEADER_CLIENT_TYPE]: getClientType(),
  [headerConstants.HEADER_CLIENT_LANGUAGE]: getLanguageSendServer(),
  [headerConstants.HEADER_TIMEZONE]: String(getTimeZone()),
  [headerConstants.HEADER_APP_TYPE]: String(AppType.MOBILE),
  [headerConstants.HEADER_APP_VER]: getAppVersionCode(),
  [headerConstants.HEADER_DEVICE_ID]: getDeviceId(),
});
