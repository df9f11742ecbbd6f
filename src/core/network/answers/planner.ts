import {
  anyRecord,
  anything,
  code,
  flag,
  id,
  label,
  list,
  listOrNone,
  number,
  oneOf,
  record,
  text,
  time,
  type Decoded,
} from '../shapes';
import type { ServerTime } from './envelope';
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
export const PlannerPriority = record({ id }, { level: code, color: code, background_color: code });
export type PlannerPriority = Decoded<typeof PlannerPriority>;

export const PlannerPrioritiesAnswer = record({
  event_priorities: listOrNone(PlannerPriority),
  colors: listOrNone(code),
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
    repeat_monthday: list(anything),
    repeat_weekday: list(anything),
    repeat_month: list(anything),
    is_repeat_forever: flag,
    children: list(anyRecord),
    status: PlannerStatus,
    statuses: list(PlannerStatus),
    watchers_data: record({}, { total: number, total_pending: number, watchers: list(PlannerWatcher) }),
    can_edit: flag,
    is_offline_status: flag,
    time_data: anyRecord,
    histories: list(anything),
    group_chat_id: code,
    created_at: time,
    updated_at: time,
    action_target: PlannerActionTarget,
  },
);
export type PlannerItem = Decoded<typeof PlannerItem>;

export const PlannerDeletionAnswer = record({ deleted_event_id: id }, { action_target: PlannerActionTarget });
export type PlannerDeletionAnswer = Decoded<typeof PlannerDeletionAnswer>;

// --- Not read by the app yet: the local back-end uses these types ---

export interface PlannerStatusesAnswer {
  statuses: PlannerStatus[];
}

export interface PlannerDay {
  tasks?: string[];
  events?: string[];
  birthdays?: UserRecord[];
  holidays?: { holiday_name: string; is_public_holiday: boolean; country_code: string }[];
}

export interface PlannerRangeAnswer {
  list_by_date: Record<string, PlannerDay>;
  datas: PlannerItem[];
  deleted_event_ids: string[];
  updated_at: ServerTime;
}

export interface PlannerItemAnswer {
  event: PlannerItem;
}
