/*
 * Decides which screen a notification opens. A table pairs each known type with a finder, which
 * reads a record's id or a version from the data and returns the screen with its params, or
 * undefined if there is nothing to open. Types that lead to the same place share one finder, and
 * the checks at the end compare finders by identity to tell what a notification is about.
 */
import type { RouteName, RouteParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { NotificationData } from '@/core/store/mainSlice';
import { getAppVersionCode } from '@/core/utils/identity';
import { isPlainRecord } from '@/core/utils/values';
import { NotiKeys } from '../constants/notiKeys';

export interface NotificationDestination {
  screenName: RouteName;
  screenData: object;
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    // Broken text then counts as a record without an id, so one bad push can't throw while its
    // destination is looked up.
    return undefined;
  }
}

/** The id of a record that came as JSON text, or as the record itself. */
export function getRecordId(value: unknown): string | undefined {
  const record = typeof value === 'string' ? parse(value) : value;
  const id = isPlainRecord(record) ? record.id : undefined;
  // The condition is the whole "or" before the question mark. The text {"id":7} gives '7' and an
  // id of 0 gives '0', but an empty id gives undefined.
  return (typeof id === 'string' && id) || typeof id === 'number' ? String(id) : undefined;
}

type FindDestination = (data: NotificationData) => NotificationDestination | undefined;

/** Opens a screen for the record that the notification is about; without its id there is nothing to open. */
const about =
  <Name extends RouteName>(
    field: string,
    screenName: Name,
    screenDataOf: (id: string) => RouteParams[Name],
  ): FindDestination =>
  data => {
    const id = getRecordId(data[field]);
    // An id of 0 has become the text '0' by now, which is truthy, so it still opens.
    return id ? { screenName, screenData: screenDataOf(id) } : undefined;
  };

const VIEW = 'MODE_VIEW';

const chat = about('group', ScreenConstant.CHAT, id => ({ groupId: id, key: id }));
const plannerItem = about('event', ScreenConstant.CREATE_NEW_TASK_VERERIZI_SCREEN, eventId => ({
  eventId,
  modeScreen: VIEW,
  needFetchData: true,
}));
const person = about('from_user', ScreenConstant.PROFILE_SCREEN, userId => ({ userId, modeScreen: VIEW }));
const mapPost = about('post', ScreenConstant.MAP_POST_DETAIL_SCREEN, postId => ({ postId }));
const mapEvent = about('map_event', ScreenConstant.MAP_EVENT_DETAIL_SCREEN, eventId => ({ eventId }));

/**
 * Compared as numbers: with 120 installed, '121' opens the update screen and '120' doesn't. A
 * missing version becomes NaN, and the comparison is false.
 */
const newVersion: FindDestination = ({ message, version }) =>
  Number(getAppVersionCode()) < Number(version)
    ? { screenName: ScreenConstant.SYSTEM_REQUIRED_UPDATE, screenData: { message, version } }
    : undefined;

const destinations = new Map<unknown, FindDestination>([
  [NotiKeys.GROUP_UPDATED, chat],
  [NotiKeys.NEW_MESSAGE, chat],
  [NotiKeys.GROUP_ADDED_MEMBERS, chat],
  [NotiKeys.GROUP_ADDED_MEMBERS_TO_OTHER_MEMBERS, chat],
  [NotiKeys.CALENDAR_EVENT_REMINDER, plannerItem],
  [NotiKeys.CALENDAR_EVENT_REOPENED, plannerItem],
  [NotiKeys.CALENDAR_EVENT_CREATED, plannerItem],
  [NotiKeys.CALENDAR_EVENT_UPDATED, plannerItem],
  // Its page says that it is gone.
  [NotiKeys.CALENDAR_EVENT_DELETED, plannerItem],
  [NotiKeys.CALENDAR_EVENT_ALARM, plannerItem],
  [NotiKeys.CALENDAR_EVENT_ADD_WATCHER, plannerItem],
  [NotiKeys.FRIEND_ACCEPT, person],
  [NotiKeys.FRIEND_REQUEST, person],
  [NotiKeys.FRIEND_KNOCK, person],
  [NotiKeys.AUTO_FRIEND_FROM_PHONEBOOK, person],
  [NotiKeys.UPDATE_APP_VERSION, newVersion],
  [NotiKeys.CREATE_MAP_EVENT, mapEvent],
  [NotiKeys.CREATE_POST, mapPost],
  [NotiKeys.COMMENT_POST_AUTHOR, mapPost],
  [NotiKeys.REPLY_COMMENT_POST, mapPost],
  [NotiKeys.TAG_IN_COMMENT_POST, mapPost],
  [NotiKeys.PARENT_COMMENT_PARTICIPANT, mapPost],
  [NotiKeys.LIKE_POST, mapPost],
  [NotiKeys.DAILY_TOPUP_NOTIFICATION, () => ({ screenName: ScreenConstant.WALLET_MANAGER_SCREEN, screenData: {} })],
]);

/**
 * Undefined means either an unknown type or a known one with nothing to open, so isStillToCome
 * also looks into the table itself.
 */
export const findDestination: FindDestination = data => destinations.get(data.type)?.(data);

/** Whether the notification leads to something that the app can't show yet. */
export const isStillToCome = (data: NotificationData) =>
  !destinations.has(data.type) || (data.type === NotiKeys.CREATE_MAP_EVENT && !findDestination(data));

/**
 * True just for entries that hold this very constant. A second about('post', ...) call would make
 * another function and not count.
 */
export const isAboutMapPost = ({ type }: NotificationData) => destinations.get(type) === mapPost;

/** Whether it tells what somebody has done towards the person, such as a friend request. */
export const isAboutPerson = ({ type }: NotificationData) => destinations.get(type) === person;
