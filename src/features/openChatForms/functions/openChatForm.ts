/*
 * Holds the values, rules and conversions behind the open chat forms. `newRoomValues` or
 * `roomValues` fills the form, `createRules` or `settingRules` checks it, and `createRequest` or
 * `updateRequest` turns it into what is sent. The functions keep no state between calls. Number
 * fields are text while in the form, and picked files stay beside the stored addresses until the
 * request is built.
 */
import { getCountryByLanguage } from '@/core/i18n/countries';
import i18n from '@/core/i18n/i18n';
import type { GroupRecord, GroupSettings, OpenChatInfo } from '@/core/network/answers/groups';
import { encodeMd5 } from '@/core/utils/passwordHash';
import { DEFAULT_COUNTRY_CODE } from '@/core/utils/phone';
import { isDeepEqual } from '@/core/utils/values';
import { GroupType } from '@/features/chat/constants/groupTypes';
import { openChatNameRule } from '@/features/groupPages/functions/groupName';
import { readWorkingTime } from '@/features/groupPages/functions/workingTimeValues';
import {
  defaultWorkingTime,
  workingTimeSettings,
  type WorkingTimeValues,
} from '@/features/groups/functions/workingTimeSettings';
import type { FileSelectedModel } from '@/features/media/functions/selectedFile';
import { GroupTopicType } from '@/features/openChat/constants/groupTopicType';

/** `country`, `province` and `district` are the ids of the place's regions. */
export type Place = {
  address_detail?: string;
  latitude?: number;
  longitude?: number;
  country?: string | number;
  province?: string | number;
  district?: string | number;
};

/** What the form of an open chat holds, for a new room and for an existing one. */
export interface OpenChatValues {
  name: string;
  avatar: string;
  avatarLocal: FileSelectedModel | null;
  cover: string;
  coverLocal: FileSelectedModel | null;
  country: string;
  /** As typed. */
  max_member: string;
  description: string;
  topic: string;
  allow_anonymous_account: boolean;
  enable_location: boolean;
  origin_location: Place;
  is_has_password: boolean;
  password: string;
  rePassword: string;
  workingTime: WorkingTimeValues;
  /** Empty until one is chosen, which stands for the default profile. */
  profile_id: string;
}

/**
 * Serves as the base for `newRoomValues`, which copies it. Its nested objects are shared between
 * forms, so they must be replaced and not altered in place.
 */
export const EMPTY_ROOM: OpenChatValues = {
  name: '',
  avatar: '',
  avatarLocal: null,
  cover: '',
  coverLocal: null,
  country: DEFAULT_COUNTRY_CODE,
  max_member: '100',
  description: '',
  topic: GroupTopicType.LOVE,
  allow_anonymous_account: true,
  enable_location: true,
  origin_location: { address_detail: '' },
  is_has_password: false,
  password: '',
  rePassword: '',
  workingTime: defaultWorkingTime,
  profile_id: '',
};

/**
 * A function and not a constant, because the country depends on the language at the moment of the
 * call. The room and its working hours start with the same country; the hours are copied so that
 * the shared default keeps its own.
 */
export function newRoomValues(): OpenChatValues {
  const country = getCountryByLanguage().code;
  return { ...EMPTY_ROOM, country, workingTime: { ...defaultWorkingTime, country } };
}

/**
 * Reads a stored place in either of two shapes: with `coordinates`, or with separate `latitude`
 * and `longitude`. The result names its six fields, so `coordinates` itself does not travel back
 * in a later request.
 */
function placeOf(stored: OpenChatInfo['origin_location']): Place {
  const { address_detail, country, province, district, ...position } = (stored ?? {}) as Place;
  // Longitude comes first in the pair: [126.97, 37.56] gives longitude 126.97 and latitude 37.56.
  // Without a pair, the defaults take the separate fields. A default steps in for undefined only,
  // so a null inside the pair would stay null.
  const [longitude = position.longitude, latitude = position.latitude] = stored?.coordinates ?? [];
  return { address_detail, country, province, district, latitude, longitude };
}

type RoomRecord = Pick<GroupRecord, 'name' | 'avatar' | 'cover' | 'info' | 'settings'>;

/** `profile_id` is the profile under which the person takes part in the room. */
export function roomValues(room: Partial<RoomRecord>, profile_id: string): OpenChatValues {
  const info = room.info ?? {};
  // The values of a new room come first and fill what is not read from the record, such as the
  // picked files. The password fields therefore start off and empty even for a room that has a
  // password. Flags go through `!!`, so a missing one means false here, although a new room starts
  // with true. A missing member limit becomes '0'.
  return {
    ...newRoomValues(),
    name: room.name ?? '',
    avatar: room.avatar ?? '',
    cover: room.cover ?? '',
    country: info.country || DEFAULT_COUNTRY_CODE,
    max_member: String(info.max_member ?? 0),
    description: info.description ?? '',
    topic: info.topic ?? '',
    allow_anonymous_account: !!info.allow_anonymous_account,
    enable_location: !!info.enable_location,
    origin_location: placeOf(info.origin_location),
    workingTime: readWorkingTime(room.settings),
    profile_id,
  };
}

const SHORTEST_PASSWORD = 6;

/**
 * Tests the address and not the coordinates, so a place with a position but no address still
 * counts as missing.
 */
export const lacksPlace = (form: OpenChatValues) => form.enable_location && !form.origin_location.address_detail;

/**
 * A rule returns true when the value is fine and the message otherwise. The messages are
 * translated inside the rules, so they follow the language at the time of the check.
 */
export const settingRules = {
  name: openChatNameRule,
  origin_location: (_: Place, form: OpenChatValues) =>
    !lacksPlace(form) || i18n.t('invalid_create_open_chat_address_detail_required'),
};

/**
 * Adds the checks that are made for a new room only.
 */
export const createRules = {
  ...settingRules,
  // An empty field becomes 0 and text that is no number becomes NaN; neither is above 0, so both
  // give the message.
  max_member: (typed: string) => Number(typed) > 0 || i18n.t('invalid_create_open_chat_members_required'),
  password: (password: string, form: OpenChatValues) =>
    !form.is_has_password || password.length >= SHORTEST_PASSWORD || i18n.t('error_create_open_chat_password'),
  // Two empty fields would be equal, so the repetition must also be non-empty. With the switch on
  // and nothing typed, both password fields report an error.
  rePassword: (repeated: string, form: OpenChatValues) =>
    !form.is_has_password ||
    (!!repeated && repeated === form.password) ||
    i18n.t('error_create_open_chat_password_mismatch'),
  // A picked picture is enough, since `avatar` stays empty when one is picked. An address made of
  // spaces counts as none.
  avatar: (avatar: string, form: OpenChatValues) =>
    !!avatar.trim() || !!form.avatarLocal || i18n.t('error_create_open_chat_avatar_required'),
};

/**
 * The description is left to the callers because they treat an empty one differently: a new room
 * omits it, while an update sends '' so that an old text can be cleared.
 */
const infoOf = (values: OpenChatValues) => ({
  country: values.country,
  max_member: Number(values.max_member),
  topic: values.topic,
  allow_anonymous_account: values.allow_anonymous_account,
  enable_location: values.enable_location,
  origin_location: values.origin_location,
});

/**
 * A picked file goes out as a list of one, and no pick stays null. The password is replaced by its
 * digest, or left undefined when empty, whatever the switch says; `is_has_password` is sent beside
 * it.
 */
export const createRequest = (values: OpenChatValues, profile_id: string | undefined) => ({
  group_type: GroupType.OPEN_CHAT,
  name: values.name,
  avatar: values.avatar || undefined,
  avatarLocal: values.avatarLocal && [values.avatarLocal],
  coverLocal: values.coverLocal && [values.coverLocal],
  info: { ...infoOf(values), description: values.description || undefined },
  settings: {
    ...workingTimeSettings(values.workingTime),
    is_holiday: false,
    is_has_password: values.is_has_password,
    password: values.password ? encodeMd5(values.password) : undefined,
  },
  profile_id,
});

/** `settings` are the room's at the time of saving: its password may have been changed while the form was open. */
export function updateRequest(group_id: string, values: OpenChatValues, settings: GroupSettings | null | undefined) {
  // Hours that weren't touched go back as they are: they may have an offset without a country.
  const hours = isDeepEqual(values.workingTime, readWorkingTime(settings))
    ? {}
    : workingTimeSettings(values.workingTime);
  // The order of the spreads decides: the room's present settings, then changed hours, then the
  // password. Keys the form does not handle survive that way, and `is_has_password` comes from the
  // room, not from the form. An empty stored password goes out as undefined.
  return {
    group_id,
    name: values.name,
    avatar: values.avatar || undefined,
    cover: values.cover || undefined,
    avatarLocal: values.avatarLocal,
    coverLocal: values.coverLocal,
    info: { ...infoOf(values), description: values.description },
    settings: { ...settings, ...hours, password: settings?.password || undefined },
  };
}
