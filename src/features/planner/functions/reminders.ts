import type { Translate } from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import type { PlannerTimes } from '@/core/network/answers/planner';
import { ReminderType } from '../constants/plannerTypes';

const TITLES = new Map<unknown, TextKey>([
  [ReminderType.TIME_OF_EVENT, 'title_vererizi_reminder_time_of_event'],
  [ReminderType.BEFORE_15_MINS, 'title_vererizi_reminder_before_time_15_minute'],
  [ReminderType.BEFORE_30_MINS, 'title_vererizi_reminder_before_time_30_minute'],
  [ReminderType.BEFORE_1_HOUR, 'title_vererizi_reminder_before_time_1_hour'],
  [ReminderType.BEFORE_2_HOURS, 'title_vererizi_reminder_before_time_2_hour'],
  [ReminderType.BEFORE_3_HOURS, 'title_vererizi_reminder_before_time_3_hour'],
]);

export function getReminderTitleByType(type: string | null | undefined, t: Translate) {
  const key = TITLES.get(type);
  return key ? t(key) : '';
}

/** Reads a stored `reminder_alarm_type`, which may also be "NONE" or empty. */
export const readReminderType = (stored: string | null | undefined) =>
  TITLES.has(stored) ? (stored as ReminderType) : ReminderType.TIME_OF_EVENT;

/** A task's hours and reminder as their form shows them, also if nothing has been set yet. */
export const shownTimes = (stored: PlannerTimes | null | undefined) => ({
  times: (stored?.times ?? []).flatMap(({ start_time }) => (start_time ? [{ start_time }] : [])),
  is_alarm: stored?.is_alarm ?? true,
  reminder_alarm_type: readReminderType(stored?.reminder_alarm_type),
});
