import { secrets } from '@/core/platform/secrets';
import { tokenHandOver } from '@/core/platform/tokenHandOver';
import { nextGeneration } from '@/core/utils/generation';
import {
  accessorsOf,
  clearLocalStorageExcludeKey,
  getLocalStorageItem,
  isKeptKey,
  itemsIn,
  setLocalStorageItem,
  storage,
} from './keyValue';
import { backUpAhead, backUpSignIn, backUpSignOut, STEPS } from './signInBackup';

export const TOKEN = 'DARO_TOKEN';
export const REFRESH_TOKEN = 'DARO_REFRESH_TOKEN';
export const TOKEN_ANONYMOUS = 'DARO_TOKEN_ANONYMOUS';
export const TOKEN_TEMP = 'DARO_TOKEN_TEMP';
export const TOKEN_EXPIRED_AT = 'DARO_TOKEN_EXPIRED_AT';
export const SALT = 'DARO_SALT';
export const UID = 'DARO_UID';
const MEMBER_UID = 'DARO_MEMBER_UID';
export const USER_NAME = 'DARO_USER_NAME';
export const DYNAMIC_LINK = 'DARO_DYNAMIC_LINK';
export const REFERRAL_LINK = 'DARO_REFERRAL_LINK';
export const MY_REFER_CODE = 'DARO_MY_REFER_CODE';
export const REFERRAL_CODE = 'REFERRAL_CODE';
export const MY_COUNTRY = 'DARO_MY_COUNTRY';
/** Defined here, not with the other settings, because the sign-out reads it. */
export const ACCEPT_LOCATION = 'LOCATION';

export const LOGIN_STATE = { NORMAL: 'normal', ANONYMOUS: 'anonymous', NOT_LOGIN: 'not_login' } as const;
export type LoginState = (typeof LOGIN_STATE)[keyof typeof LOGIN_STATE];

/** Prefixes of the keys that survive a sign-out. */
export const LOCAL_STORAGE_EXCLUDE_KEYS = [
  'DARO_LANGUAGE',
  'DARO_FIRST_RUN_APP',
  'HOME_ADDRESS_SELECTED',
  'LAST_CHANNEL_TAB_INDEX',
  'DARO_LAST_TAB_INDEX',
  'FONT_SIZE',
  'DARO_DETAIL_HEIGHT',
  'NOT_SHOW_AGAIN_DATE',
  'NEED_CLEAR_DATA',
  'LAST_VERSION_MIGRATED',
  'FIRST_LAUNCH',
] as const;

const secretItems = itemsIn(secrets);

export const [setToken, getToken] = accessorsOf<string>(TOKEN, secretItems);
export const [setRefreshToken, getRefreshToken] = accessorsOf<string>(REFRESH_TOKEN, secretItems);
export const [setTokenAnonymous, getTokenAnonymous] = accessorsOf<string>(TOKEN_ANONYMOUS, secretItems);
/** Only good for setting a new password. */
export const [setTokenTemp, getTokenTemp] = accessorsOf<string>(TOKEN_TEMP, secretItems);
/** Needed to hash a password or PIN before it is sent. */
export const [setSalt, getSalt] = accessorsOf<string>(SALT, secretItems);

export const [setTokenExpiredAt, getTokenExpiredAt] = accessorsOf<string | number>(TOKEN_EXPIRED_AT);
/** A code received from somebody else. */
export const [saveReferralCode, getReferralCode] = accessorsOf<string>(REFERRAL_CODE);
export const [saveMyCountry, getMyCountry] = accessorsOf<string>(MY_COUNTRY);

/** For strings that are stored as "" when the profile has no value. */
function textAccessorsOf(key: string) {
  const [set, get] = accessorsOf<string>(key);
  return [(text?: string | null) => set(text ?? ''), get] as const;
}
export const [setUserName, getUserName] = textAccessorsOf(USER_NAME);
export const [setDynamicLink, getDynamicLink] = textAccessorsOf(DYNAMIC_LINK);
export const [setReferralLink, getReferralLink] = textAccessorsOf(REFERRAL_LINK);
/** The person's own code, for others to enter. */
export const [setMyReferCode, getMyReferCode] = textAccessorsOf(MY_REFER_CODE);

export const setUid = (uid?: string | number | null) => setLocalStorageItem(UID, uid);

/** Always a string, even if the server sent a number. */
export function getUid(): string | undefined {
  const uid = getLocalStorageItem<string | number>(UID);
  return uid === undefined || uid === null ? undefined : String(uid);
}

/** Always false while no user id is stored. */
export function isMe(userId?: string | number | null): boolean {
  const uid = getUid();
  return !!uid && uid === String(userId);
}

/** A guest's token doesn't count. */
export const isLoggedApp = () => !!getToken();

const [setLastMember, getLastMember] = accessorsOf<string>(MEMBER_UID);

/** Whose chats the device holds. They stay until a sign-out, even if the token is lost or replaced by a guest's. */
export const getDataOwner = () => (isLoggedApp() ? getUid() : getLastMember());

export const isAnonymousLoggedIn = () => false;

/** Never returns ANONYMOUS: that state is only set once the server has confirmed a guest. */
export const getLoginState = (): LoginState => (isLoggedApp() ? LOGIN_STATE.NORMAL : LOGIN_STATE.NOT_LOGIN);

function handOver(token: string) {
  try {
    tokenHandOver.sendData(token);
  } catch {
    console.warn('CheckSignIn: the token could not be handed to the other apps');
  }
}
export const setTokenProviderWhenLogin = (token: string) => handOver(token);
export const clearProviderWhenLogout = () => handOver('');

export interface LoginAnswer {
  token: string;
  expired_at?: string | number | null;
  refresh_token?: string | null;
  uid?: string | number | null;
  salt?: string | null;
}

const storedSignIn = (): LoginAnswer => ({
  token: getToken() ?? '',
  refresh_token: getRefreshToken(),
  expired_at: getTokenExpiredAt(),
  uid: getUid(),
  salt: getSalt(),
});

/** Values that the response lacks keep their stored value. */
export function saveAuthValidateResponse(answer: LoginAnswer, isAnonymous = false) {
  if (isAnonymous) {
    setTokenAnonymous(answer.token);
    setToken('');
  } else {
    setTokenAnonymous('');
    setToken(answer.token);
    setTokenProviderWhenLogin(answer.token);
    if (answer.uid) setLastMember(String(answer.uid));
  }
  setTokenExpiredAt(answer.expired_at);
  if (answer.refresh_token) setRefreshToken(answer.refresh_token);
  if (answer.uid) setUid(answer.uid);
  if (answer.salt) setSalt(answer.salt);
  backUpSignIn(isAnonymous ? undefined : storedSignIn());
}

type Tokens = Pick<LoginAnswer, 'token' | 'refresh_token'>;

/**
 * Call it before `saveRefreshedTokens`. Once the new tokens are used the server refuses the old ones, so a kill must not
 * bring those back: the sign-out that follows would delete unsent messages.
 */
export const backUpRefreshedTokens = ({ token, refresh_token }: Tokens) =>
  backUpAhead({ ...storedSignIn(), token, refresh_token: refresh_token || getRefreshToken() });

export function saveRefreshedTokens({ token, refresh_token }: Tokens) {
  if (refresh_token) setRefreshToken(refresh_token);
  setToken(token);
  backUpSignIn(storedSignIn());
}

export function clearStorageWhenLogout() {
  nextGeneration();
  const hasRefusedLocation = getLocalStorageItem(ACCEPT_LOCATION) === false;

  for (const key of secrets.keys()) if (key !== STEPS) secrets.delete(key);
  clearLocalStorageExcludeKey(LOCAL_STORAGE_EXCLUDE_KEYS);
  // In a browser the call above leaves personal keys behind, which the next user must not see.
  for (const key of storage.keys()) if (!isKeptKey(key, LOCAL_STORAGE_EXCLUDE_KEYS)) storage.delete(key);

  // A refusal to share the location survives the sign-out.
  if (hasRefusedLocation) setLocalStorageItem(ACCEPT_LOCATION, false);
  backUpSignOut();
}
