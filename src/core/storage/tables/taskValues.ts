import type { TextKey } from '@/core/i18n/tables';
import { HistoryEventStatus } from './tasks';

/** In `event_type`. */
export const CalendarEventType = {
  EVENT: 'EVENT',
  TASK: 'TASK',
  CHECK_LIST_ITEM: 'CHECK_LIST_ITEM',
  BIRTH_DAY: 'BIRTH_DAY',
} as const;

/** In `repeat_type`. */
export const EventRepeatType = {
  EVERY_DAY: 'EVERY_DAY',
  EVERY_WEEK: 'EVERY_WEEK',
  EVERY_MONTH: 'EVERY_MONTH',
  EVERY_YEAR: 'EVERY_YEAR',
  CANNOT_REPEAT: 'CANNOT_REPEAT',
} as const;

/** In `priority`. */
export const EventPriority = { S: 'S', A: 'A', B: 'B', C: 'C', D: 'D', E: 'E' } as const;

/** In `repeat_end_type`: a series ends never, after `repeat_count` times, or on `repeat_until`. */
export const VereriziRepeatTime = { FOREVER: 'FOREVER', LIMIT: 'COUNT', REPEAT_UNTIL: 'UNTIL' } as const;

/** In `repeat_option`: which day a monthly or yearly rule means. */
export const RepeatOption = {
  REPEAT_MONTH_OPTION_1: 'REPEAT_MONTH_OPTION_1',
  REPEAT_MONTH_OPTION_2: 'REPEAT_MONTH_OPTION_2',
  REPEAT_MONTH_OPTION_3: 'REPEAT_MONTH_OPTION_3',
  REPEAT_YEAR_OPTION_1: 'REPEAT_YEAR_OPTION_1',
  REPEAT_YEAR_OPTION_2: 'REPEAT_YEAR_OPTION_2',
  REPEAT_YEAR_OPTION_3: 'REPEAT_YEAR_OPTION_3',
} as const;

const HISTORY_TEXTS = new Map<string, TextKey>([
  [HistoryEventStatus.CREATE_EVENT, 'title_vererizi_task_detail_history_status_create'],
  [HistoryEventStatus.REOPEN, 'title_vererizi_task_detail_history_status_reopen'],
  [HistoryEventStatus.UPDATE_EVENT_TYPE, 'title_vererizi_task_detail_history_event_type_change'],
  [HistoryEventStatus.DELETE_EVENT, 'title_vererizi_task_detail_history_delete_event'],
  [HistoryEventStatus.UPDATE_EVENT_DATETIME, 'title_vererizi_task_detail_history_update_time_event'],
]);

/** The translation key for an entry of `histories`. Unknown kinds are shown as a status change. */
export const getHistoryTextKey = (kind: string): TextKey =>
  HISTORY_TEXTS.get(kind) ?? 'title_vererizi_task_detail_history_status';
