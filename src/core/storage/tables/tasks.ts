import type {
  PlannerCheck,
  PlannerItem,
  PlannerOccurrence,
  PlannerStatus,
  PlannerTimes,
} from '@/core/network/answers/planner';
import type { UserRecord } from '@/core/network/answers/profiles';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import { date, defineTable, flag, json, number, text, type Row } from '../database/columns';
import { rawArray, rawObject } from '../database/rows';

type Fields = Record<string, unknown>;

/** The planner's tasks and events. A repeating series is a parent row plus one row per occurrence. */
export const eventsSchema = defineTable(
  'tasks',
  {
    creator: json<Partial<UserRecord>>(rawObject),
    title: text().notNull(),
    content: text().notNull(),
    event_type: text().notNull(),
    check_list: json<PlannerCheck[]>(rawArray),
    from_date: text().notNull(),
    to_date: text().notNull(),
    is_all_day: flag().notNull(),
    tz: number().notNull(),
    tz_name: text().notNull(),
    attachment_files: json<UploadFile[]>(rawArray),
    images: json<UploadFile[]>(rawArray),
    /** Days past the end; 0 if not overdue. */
    overdue_days: number().notNull(),
    reminder_type: text().notNull(),
    reminder_at: text().notNull(),
    repeat_type: text().notNull(),
    repeat_interval: number().notNull(),
    repeat_until: text().notNull(),
    priority: text().notNull(),
    /** The colour of the priority. */
    label: text().notNull(),
    latitude: number().notNull(),
    longitude: number().notNull(),
    watchers_data: json<NonNullable<PlannerItem['watchers_data']>>(rawObject),
    can_edit: flag().notNull(),
    status: json<Partial<PlannerStatus>>(rawObject),
    statuses: json<PlannerStatus[]>(rawArray),
    created_at: date(),
    updated_at: date(),
    histories: json<Fields[]>(rawArray),
    have_start_date: flag().notNull(),
    is_repeat_forever: flag().notNull(),
    group_chat_id: text().notNull(),
    time_data: json<PlannerTimes>(rawObject),
    links_data: json<Fields[]>(rawArray),
    repeat_monthday: json<number[]>(rawArray),
    repeat_weekday: json<number[]>(rawArray),
    repeat_month: json<number[]>(rawArray),
    /** Empty for the parent of a series and for a single task. */
    parent_id: text().notNull(),
    repeat_count: number().notNull(),
    repeat_end_type: text().notNull(),
    children: json<PlannerOccurrence[]>(rawArray),
    priority_level_id: text().notNull(),
    repeat_option: json<unknown>(rawObject),
    repeat_setpos: number().notNull(),
    name: text().notNull(),
    /** Made offline and not yet sent. */
    is_offline_status: flag().notNull(),
  },
  { indexes: ['parent_id', 'is_offline_status'], unsent: { column: 'is_offline_status', value: 1 } },
);

export type TaskModel = Row<typeof eventsSchema>;

/** The columns that tell on which days an item stands. Reading thousands of whole rows takes as long as writing them. */
export const eventDaysSchema = defineTable('tasks', {
  event_type: text().notNull(),
  from_date: text().notNull(),
  to_date: text().notNull(),
  overdue_days: number().notNull(),
  repeat_type: text().notNull(),
  status: json<Partial<PlannerStatus>>(rawObject),
});

export type TaskDays = Row<typeof eventDaysSchema>;

/** Part of the schema since its first version; the planner keeps its days in the key-value storage. */
export const eventListByDateResponseSchema = defineTable('event_list_by_date', {
  list_by_date: json<Fields>(rawObject),
});

export type EventListByDateResponse = Row<typeof eventListByDateResponseSchema>;

export const VereriziEventStatusType = {
  DONE: 'DONE',
  READY: 'READY',
  IN_PROGRESS: 'IN_PROGRESS',
  READY_FOR_TEST: 'READY_FOR_TEST',
} as const;

/** An invitee's response. */
export const EventWatcherStatus = { PENDING: 'PENDING', ACCEPTED: 'ACCEPTED', REFUSED: 'REFUSED' } as const;

export const EventWatcherAction = { ACCEPT: 'ACCEPT', REFUSE: 'REFUSE' } as const;

export const HistoryEventStatus = {
  CREATE_EVENT: 'CREATE_EVENT',
  CHANGE_STATUS: 'CHANGE_STATUS',
  REOPEN: 'REOPEN',
  UPDATE_EVENT_TYPE: 'UPDATE_EVENT_TYPE',
  DELETE_EVENT: 'DELETE_EVENT',
  UPDATE_EVENT_DATETIME: 'UPDATE_EVENT_DATETIME',
} as const;
