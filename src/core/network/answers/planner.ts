import {
  anything,
  code,
  dictionary,
  flag,
  id,
  label,
  list,
  listOrNone,
  localTime,
  mark,
  number,
  oneOf,
  openRecord,
  record,
  text,
  time,
  timeAndMark,
  tryDecode,
  wholeList,
  type Decoded,
} from '../shapes';
import { UploadedFile } from './files';
import { UserRecord } from './profiles';

export const PlannerStatus = record(
  { id },
  {
    name: label,
    /** "READY", "IN_PROGRESS", "READY_FOR_TEST" or "DONE"; empty for a status that the person made. */
    type: code,
    color: code,
    character: code,
    position: number,
  },
);
export type PlannerStatus = Decoded<typeof PlannerStatus>;

/** `level` is a letter: "S", or "A" to "E". */
export const PlannerPriority = record({ id }, { level: code, color: code, background_color: code, description: label });
export type PlannerPriority = Decoded<typeof PlannerPriority>;

export const PlannerPrioritiesAnswer = record({
  event_priorities: listOrNone(PlannerPriority),
  /** The pairs of colours that a level can have. */
  colors: listOrNone(record({}, { color: code, background_color: code })),
});
export type PlannerPrioritiesAnswer = Decoded<typeof PlannerPrioritiesAnswer>;

export const PlannerCheck = record({}, { id, title: text, status: PlannerStatus });
export type PlannerCheck = Decoded<typeof PlannerCheck>;

/** `status` is "PENDING", "ACCEPTED" or "REFUSED". */
export const PlannerWatcher = record({}, { id, user: UserRecord, status: code });
export type PlannerWatcher = Decoded<typeof PlannerWatcher>;

/** Which occurrences of a series a change applies to. */
const PlannerActionTarget = oneOf('EVENT_AND_CHILDREN', 'ONLY_THIS_EVENT', 'EVENT_AND_FUTURE');
export type PlannerActionTarget = Decoded<typeof PlannerActionTarget>;

/** An item's time slots. Each starts on the hour: "09:00". `is_delay` means postponed. */
export const PlannerTimes = record(
  {},
  { times: list(record({}, { start_time: code })), is_alarm: flag, is_delay: flag, reminder_alarm_type: code },
);
export type PlannerTimes = Decoded<typeof PlannerTimes>;

/**
 * An occurrence of a series, in short. `check_list` has the ids of its entries, in the order of the head's, and `progress`
 * those of the statuses in which it and its entries are. Where that is missing, they are in the same as the head's.
 */
export const PlannerOccurrence = record(
  { from: time, to: time },
  { id, check_list: wholeList(code), progress: wholeList(code) },
);
export type PlannerOccurrence = Decoded<typeof PlannerOccurrence>;

/** The occurrence that becomes the head of a series whose head was changed or deleted on its own. */
const Related = record({ id });

/** A task or a dated event. */
export const PlannerItem = record(
  { id },
  {
    parent_id: code,
    creator: UserRecord,
    /** "TASK" or "EVENT". */
    event_type: code,
    title: text,
    name: text,
    content: text,
    from_date: time,
    to_date: time,
    have_start_date: flag,
    is_all_day: flag,
    tz: number,
    tz_name: code,
    overdue_days: number,
    priority: code,
    priority_level_id: code,
    label: code,
    latitude: number,
    longitude: number,
    check_list: list(PlannerCheck),
    attachment_files: list(UploadedFile),
    images: list(UploadedFile),
    links_data: list(anything),
    reminder_type: code,
    reminder_at: code,
    repeat_type: code,
    repeat_interval: number,
    repeat_until: code,
    repeat_count: number,
    repeat_end_type: code,
    repeat_option: code,
    repeat_setpos: number,
    repeat_monthday: list(number),
    repeat_weekday: list(number),
    repeat_month: list(number),
    is_repeat_forever: flag,
    children: list(PlannerOccurrence),
    status: PlannerStatus,
    statuses: list(PlannerStatus),
    watchers_data: record({}, { total: number, total_pending: number, watchers: list(PlannerWatcher) }),
    can_edit: flag,
    is_offline_status: flag,
    time_data: PlannerTimes,
    /** What has happened to the item, oldest first. Each kind of entry holds fields of its own. */
    histories: list(openRecord({}, { created_at: time })),
    group_chat_id: code,
    created_at: time,
    updated_at: timeAndMark,
    action_target: PlannerActionTarget,
    related: Related,
  },
);
export type PlannerItem = Decoded<typeof PlannerItem>;

export const PlannerItemAnswer = record({ event: PlannerItem });
export type PlannerItemAnswer = Decoded<typeof PlannerItemAnswer>;

const deletionFields = { action_target: PlannerActionTarget, related: Related };

export const PlannerDeletionAnswer = record({}, deletionFields);
export type PlannerDeletionAnswer = Decoded<typeof PlannerDeletionAnswer>;

export const PlannerDeletionPush = record({ deleted_event_id: id }, deletionFields);
export type PlannerDeletionPush = Decoded<typeof PlannerDeletionPush>;

export const PlannerStatusesAnswer = record({ statuses: listOrNone(PlannerStatus) });
export type PlannerStatusesAnswer = Decoded<typeof PlannerStatusesAnswer>;

/** `from_date` and `to_date` are the first and the last day of a holiday that lasts several. */
export const PlannerHoliday = record(
  {},
  { id, holiday_name: label, is_public_holiday: flag, country_code: code, from_date: code, to_date: code },
);
export type PlannerHoliday = Decoded<typeof PlannerHoliday>;

/** `tasks` and `events` are ids, in display order. */
export const PlannerDay = record(
  {},
  { tasks: list(id), events: list(id), birthdays: list(UserRecord), holidays: list(PlannerHoliday) },
);
export type PlannerDay = Decoded<typeof PlannerDay>;

/** Whole days by "YYYY-MM-DD", and the items that have changed or gone since the request's mark. */
export const PlannerRangeAnswer = record(
  { datas: listOrNone(PlannerItem), deleted_event_ids: listOrNone(id) },
  { list_by_date: dictionary(PlannerDay), updated_at: mark },
);
export type PlannerRangeAnswer = Decoded<typeof PlannerRangeAnswer>;

/** A holiday found by a search also has its days. */
export const FoundHoliday = record(
  {},
  { id, holiday_name: label, is_public_holiday: flag, country_code: code, from_date: localTime, to_date: localTime },
);
export type FoundHoliday = Decoded<typeof FoundHoliday>;

export const FoundBirthday = record({}, { id, user: UserRecord });
export type FoundBirthday = Decoded<typeof FoundBirthday>;

export const PlannerSearchAnswer = record({
  birthdays: listOrNone(FoundBirthday),
  holidays: listOrNone(FoundHoliday),
  events: listOrNone(PlannerItem),
  tasks: listOrNone(PlannerItem),
});
export type PlannerSearchAnswer = Decoded<typeof PlannerSearchAnswer>;

const PlannerSuggestions = listOrNone(PlannerItem);
const WrappedSuggestions = record({ data: PlannerSuggestions });

/** Some back-ends put the list into a record. */
export const readSuggestions = (answer: unknown): PlannerItem[] =>
  tryDecode(WrappedSuggestions, answer)?.data ?? tryDecode(PlannerSuggestions, answer) ?? [];

/** What a person has chosen for their planner. `holiday_country_codes` are the countries on offer. */
export const PlannerSettingsAnswer = record(
  {},
  {
    id,
    is_show_holidays: flag,
    /** By holiday code. */
    holidays_of_countries: dictionary(flag),
    holiday_country_codes: list(record({ country_code: code, holiday_code: code })),
    is_show_current_location_weather: flag,
    is_show_google_calendar: flag,
    google_linked_accounts: list(anything),
    scopes: list(code),
    client_web_id: code,
  },
);
export type PlannerSettingsAnswer = Decoded<typeof PlannerSettingsAnswer>;

/** The Google account whose calendar is now linked. */
export const CalendarLinkAnswer = record({}, { google_account: record({}, { email: label }) });
export type CalendarLinkAnswer = Decoded<typeof CalendarLinkAnswer>;

/** The weather of one day. `icon` is a picture on the media host. */
export const DayWeather = record({ date: code }, { icon: code, max_temp: number, min_temp: number });
export type DayWeather = Decoded<typeof DayWeather>;

export const WeatherAnswer = record({}, { location: record({}, { name: label }), weather_data: list(DayWeather) });
export type WeatherAnswer = Decoded<typeof WeatherAnswer>;
