import type { TextKey } from '@/core/i18n/tables';
import type { GroupSettings } from '@/core/network/answers/groups';
import { isAfter } from '@/core/utils/dates';
import { leadingZero } from '@/core/utils/number';
import { checkIsInWorkingTime } from '@/features/chat/functions/workingHours';

type Group = { settings?: GroupSettings | null } | null | undefined;

/** When the group's working time starts, if it has one and the date lies outside it. Only the first span counts. */
export function getMissedWorkingStart(group: Group, date: Date): string | undefined {
  const { display_start_time: start, display_end_time: end } = group?.settings?.working_times?.[0] ?? {};
  if (!group?.settings?.has_check_working_time || !start || !end) return undefined;
  return checkIsInWorkingTime(date, start, end) ? undefined : start;
}

export const hasPassed = (date: Date | undefined) => !!date && isAfter(date);

/** Why a message can't be scheduled for this moment; undefined if it can. */
export function findScheduleProblem(group: Group, date: Date): TextKey | undefined {
  if (hasPassed(date)) return 'invalid_schedule_message';
  return getMissedWorkingStart(group, date) ? 'invalid_schedule_message_in_working_time' : undefined;
}

const WEEKDAYS = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'];
const MONTHS = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];

/** "Sat Dec 27 2025 09:00:00 GMT+0900", as a time edit is sent. The engines' own `toString` differs between them. */
export function formatScheduleTime(date: Date): string {
  const day = `${WEEKDAYS[date.getDay()]} ${MONTHS[date.getMonth()]} ${leadingZero(date.getDate())} ${date.getFullYear()}`;
  const time = [date.getHours(), date.getMinutes(), date.getSeconds()].map(leadingZero).join(':');
  const east = -date.getTimezoneOffset();
  const offset = [Math.floor(Math.abs(east) / 60), Math.abs(east) % 60].map(leadingZero).join('');
  return `${day} ${time} GMT${east < 0 ? '-' : '+'}${offset}`;
}
