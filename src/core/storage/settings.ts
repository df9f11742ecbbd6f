import { getCorrectLanguage, getCurrentLanguage, LANGUAGE, Languages } from '@/core/i18n/languages';
import { getNowClean } from '@/core/utils/dates';
import { isHexColorEqual } from '@/core/utils/number';
import { utcToTimestamp } from './database/rows';
import {
  accessorsOf,
  clearLastFetchMessages,
  clearPlannerMarks,
  getLocalStorageItem,
  setLocalStorageItem,
  storage,
} from './keyValue';
import { ACCEPT_LOCATION, getUid } from './signInKeys';

export const FONT_SIZE = 'FONT_SIZE';
export const LAST_TAB_INDEX = 'DARO_LAST_TAB_INDEX';
export const LAST_CHANNEL_TAB_INDEX = 'LAST_CHANNEL_TAB_INDEX';
export const LAST_FILTER_FRIEND_TYPE = 'LAST_FILTER_FRIEND_TYPE';
export const LAST_MESSAGE_OPEN = 'LAST_MESSAGE_OPEN';
export const CONTACT_GRANTED = 'CONTACT_GRANTED';
export const CONTACTS_HASH = 'CONTACTS_HASH';
export const LAST_CONTACTS_LIST = 'LAST_CONTACTS_LIST';
export const CATEGORY_SELECTED = 'HOME_CATEGORY_SELECTED';
export const POSITION_ABSOLUTE_BUTTON = 'POSITION_ABSOLUTE';
export const POSITION_CREATE_EVENT = 'POSITION_CREATE_EVENT';
export const POSITION_TASK_LIST_CREATE_EVENT = 'POSITION_TASK_LIST_CREATE_EVENT';
export const LAST_MAP_LOCATION_SAVED = 'LAST_MAP_LOCATION_SAVED';
export const NOT_SHOW_AGAIN_DATE = 'NOT_SHOW_AGAIN_DATE';
export const LAST_VERSION_MIGRATED = 'LAST_VERSION_MIGRATED';
export const NEED_CLEAR_DATA = 'NEED_CLEAR_DATA';
export const FIRST_LAUNCH = 'FIRST_LAUNCH';
export const FIRST_RUN_APP = 'DARO_FIRST_RUN_APP';
export const HOME_ADDRESS_SELECTED = 'HOME_ADDRESS_SELECTED';
export const HOME_BADGE = 'HOME_BADGE';
export const HOME_NOTI_LATEST_DATE = 'HOME_NOTI_LATEST_DATE';
export const HEADER_HEIGHT = 'DARO_DETAIL_HEIGHT';
export const COLOR_LIST_PICKED = 'COLOR_LIST_PICKED';
export const IS_SHOWED_GUIDELINE_MAP = 'IS_SHOWED_GUIDELINE_MAP';
export const LAST_FETCH_GROUP = 'LAST_FETCHED_GROUP';
export const LAST_FETCH_MESSAGE = 'DARO_LAST_FETCH_MESSAGE';
export const KEYBOARD_HEIGHT = 'DARO_KEYBOARD_HEIGHT';
export const NEED_CREATE_CHANNELS = 'NEED_CREATE_CHANNELS';
export const RENAMED_PEOPLE = 'DARO_RENAMED_PEOPLE';
export const SAVED_COPIES = 'DARO_SAVED_COPIES';
export const UPLOADED_AS = 'DARO_UPLOADED_AS';

/** Separates the sync marks of different users on the same device. */
const uidInKey = () => getUid() || 'guest';
export const getKeyByUid = (base: string) => `${base}_${uidInKey()}`;

// User preferences

export const [saveLanguage] = accessorsOf<string>(LANGUAGE);
export { getCurrentLanguage };
export const isKoreaLanguage = () => getCorrectLanguage() === Languages.KO;
export const getLanguageForGeoApi = () =>
  ([Languages.VI, Languages.EN] as string[]).includes(getCorrectLanguage()) ? Languages.EN : Languages.KO;

/** A plain-string copy of the font size, for text components to observe. Sign-out deletes it but keeps "FONT_SIZE". */
export const FONT_SCALE = 'FONT_SCALE';
export function saveFontScale(scale: number) {
  setLocalStorageItem(FONT_SIZE, scale);
  storage.set(FONT_SCALE, String(scale));
}
export const getFontScale = () => Number(storage.get(FONT_SCALE)) || getLocalStorageItem<number>(FONT_SIZE) || 1;

export const setAcceptLocation = (isAccepted: boolean) => setLocalStorageItem(ACCEPT_LOCATION, isAccepted);
export const getAcceptLocation = () => getLocalStorageItem<boolean>(ACCEPT_LOCATION) ?? true;

/** Newest first. */
export const getColorListSelected = () => getLocalStorageItem<string[]>(COLOR_LIST_PICKED) || [];
export function setColorListSelected(color: string) {
  const others = getColorListSelected().filter(picked => !isHexColorEqual(picked, color));
  setLocalStorageItem(COLOR_LIST_PICKED, [color, ...others].slice(0, 10));
}

// Last UI state

export const [saveLastTabIndex, getLastTabIndex] = accessorsOf<number>(LAST_TAB_INDEX);
export const [saveLastChannelTabIndex, getLastChannelTabIndex] = accessorsOf<string>(LAST_CHANNEL_TAB_INDEX);
export const [saveLastFilterFriendType, getLastFilterFriendType] = accessorsOf<string>(LAST_FILTER_FRIEND_TYPE);
export const [saveLastMessageOpen, getLastMessageOpen] = accessorsOf<boolean>(LAST_MESSAGE_OPEN);
export const [setHomeCategorySelected, getHomeCategorySelected] = accessorsOf<unknown>(CATEGORY_SELECTED);
export const [setKeyboardHeight, getKeyboardHeight] = accessorsOf<number>(KEYBOARD_HEIGHT);
export const setHeaderHeight = (name: string, height: number) =>
  setLocalStorageItem(`${HEADER_HEIGHT}_${name}`, height);
export const getHeaderHeight = (name: string) => getLocalStorageItem<number>(`${HEADER_HEIGHT}_${name}`);

export interface Point {
  x: number;
  y: number;
}

export const PositionAbsoluteButtonType = {
  BUTTON_TYPE_EVENT: 'BUTTON_TYPE_EVENT',
  BUTTON_TYPE_TASK: 'BUTTON_TYPE_TASK',
  BUTTON_TYPE_MAP_POST: 'BUTTON_TYPE_MAP_POST',
  BUTTON_TYPE_MAP_MY_POST: 'BUTTON_TYPE_MAP_MY_POST',
} as const;
export type PositionAbsoluteButtonType = keyof typeof PositionAbsoluteButtonType;

/** Some items hold a JSON string. Invalid JSON counts as not stored. */
function getParsedItem<T>(key: string): T | undefined {
  const stored = getLocalStorageItem<unknown>(key);
  try {
    return ((typeof stored === 'string' ? JSON.parse(stored) : stored) ?? undefined) as T | undefined;
  } catch {
    return undefined;
  }
}

type ButtonPositions = Partial<Record<PositionAbsoluteButtonType, Point>>;
function getButtonPositions(): ButtonPositions {
  const positions = getParsedItem<ButtonPositions>(POSITION_ABSOLUTE_BUTTON);
  return typeof positions === 'object' ? positions : {};
}
export const setPositionAbsoluteButton = (type: PositionAbsoluteButtonType, x: number, y: number) =>
  setLocalStorageItem(POSITION_ABSOLUTE_BUTTON, JSON.stringify({ ...getButtonPositions(), [type]: { x, y } }));
export const getPositionAbsoluteButton = (type: PositionAbsoluteButtonType) => getButtonPositions()[type];

export const savePositionCreateEvent = (x: number, y: number) =>
  setLocalStorageItem(POSITION_CREATE_EVENT, JSON.stringify({ x, y }));
export const getPositionCreateEvent = () => getLocalStorageItem<string>(POSITION_CREATE_EVENT);
export const savePositionTaskListCreateEvent = (x: number, y: number) =>
  setLocalStorageItem(POSITION_TASK_LIST_CREATE_EVENT, JSON.stringify({ x, y }));
export const getPositionTaskListCreateEvent = () => getLocalStorageItem<string>(POSITION_TASK_LIST_CREATE_EVENT);

const mapLocationKey = () => `${LAST_MAP_LOCATION_SAVED}-${uidInKey()}`;
export const savedMapLastLocation = (location: object) =>
  setLocalStorageItem(mapLocationKey(), JSON.stringify(location));
export const getSavedMapLastLocation = <T extends object>() => getParsedItem<T>(mapLocationKey());

// One-time flags

export const [saveMigrationState, getMigrationState] = accessorsOf<number>(LAST_VERSION_MIGRATED);
export const [setIsShowedGuidelineMap, getIsShowedGuidelineMap] = accessorsOf<boolean>(IS_SHOWED_GUIDELINE_MAP);

export const [saveNeedClearData, getNeedClearData] = accessorsOf<boolean>(NEED_CLEAR_DATA);

/** For flags that default to true. Nothing may be deleted because of one: a browser can lose its settings alone. */
function flagAccessorsOf(key: string) {
  const [set, get] = accessorsOf<boolean>(key);
  return [(flag: boolean) => set(flag), () => get() ?? true] as const;
}
export const [setFirstLaunch, isFirstLaunch] = flagAccessorsOf(FIRST_LAUNCH);
export const [setIsFirstRunApp, getIsFirstRunApp] = flagAccessorsOf(FIRST_RUN_APP);

/** Creating a notification channel is idempotent, so `needCreateChannels` is always true. */
export const [setNeedCreateChannels] = accessorsOf<boolean>(NEED_CREATE_CHANNELS);
export const needCreateChannels = () => true;

export const saveNotShowAgainDate = () => setLocalStorageItem(NOT_SHOW_AGAIN_DATE, getNowClean());
export const getNotShowAgainDate = () => getLocalStorageItem<string>(NOT_SHOW_AGAIN_DATE);

// The contact book as last synced

export const [saveContactGrantedState, getContactGrantedState] = accessorsOf<boolean>(CONTACT_GRANTED);
export const [saveContactsHash, getContactsHash] = accessorsOf<string>(CONTACTS_HASH);
export const [saveLastContactsList, getLastContactsList] = accessorsOf<string>(LAST_CONTACTS_LIST);

// Sync marks: how far this device has fetched the server's changes

export const setBadge = (count: number) => setLocalStorageItem(getKeyByUid(HOME_BADGE), count);
export const getBadge = () => getLocalStorageItem<number>(getKeyByUid(HOME_BADGE));

/** A server time, in the form in which the server sent it. */
export type FetchMark = string | number;

/** A mark only moves forward, or the same changes would be fetched repeatedly. */
function moveMark(key: string, time: FetchMark | null | undefined, isLater: (time: number, stored: number) => boolean) {
  const stored = getLocalStorageItem<FetchMark>(key);
  if (time && (!stored || isLater(utcToTimestamp(time), utcToTimestamp(stored)))) setLocalStorageItem(key, time);
}
const isStrictlyLater = (time: number, stored: number) => time > stored;

let resets = 0;

export const getLastFetchGroup = () => getLocalStorageItem<FetchMark>(getKeyByUid(LAST_FETCH_GROUP));
export function setLastFetchGroup(time?: FetchMark | null, reset = false) {
  if (!reset) return moveMark(getKeyByUid(LAST_FETCH_GROUP), time, isStrictlyLater);
  resets += 1;
  setLocalStorageItem(getKeyByUid(LAST_FETCH_GROUP));
}

const messageMarkKey = (groupId?: string) => getKeyByUid(`${LAST_FETCH_MESSAGE}_${groupId}`);
/** Undefined without a `groupId`: there is no global mark. */
export const getLastFetchMessage = (groupId?: string) => getLocalStorageItem<FetchMark>(messageMarkKey(groupId));
export function setLastFetchMessage(groupId: string, time?: FetchMark | null, reset = false) {
  if (reset) setLocalStorageItem(messageMarkKey(groupId));
  else moveMark(messageMarkKey(groupId), time, isStrictlyLater);
}
export const getLastFetchGroupMessage = getLastFetchMessage;
export const setLastFetchGroupMessage = (groupId: string, time?: FetchMark | null) =>
  setLastFetchMessage(groupId, time);

/** People whose old names may still stand in the titles of chats. */
export const [setRenamedPeople, getRenamedPeople] = accessorsOf<string[]>(RENAMED_PEOPLE);

/**
 * Call it before a request that sends a mark, and call the function that it returns before you move the mark. After a
 * reset the answer holds only changes, and moving the mark would hide all that came before them.
 */
export function watchFetchMarks(): () => boolean {
  const begun = resets;
  return () => begun === resets;
}

/** Resets the sync marks, so that the next fetches request everything and not only changes. */
export function forgetFetchMarks() {
  clearLastFetchMessages();
  clearPlannerMarks();
  setLastFetchGroup(undefined, true);
}

export const getNotiLatestDate = () => getLocalStorageItem<FetchMark>(HOME_NOTI_LATEST_DATE);
export const setNotiLatestDate = (time?: FetchMark | null) =>
  moveMark(HOME_NOTI_LATEST_DATE, time, (given, stored) => given >= stored);
