import type { Translate } from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import type { GroupSettings } from '@/core/network/answers/groups';
import { formatDateHHmm, getDayJs, isAfter } from '@/core/utils/dates';
import { leadingZero } from '@/core/utils/number';
import { getNextOpening } from '@/features/chat/functions/workingHours';

type Group = { settings?: GroupSettings | null } | null | undefined;

const DAY = 24 * 60 * 60 * 1000;

/** When the group opens, if it is closed at that moment: "09:00", or "Mon 09:00" if that isn't within a day. */
export function getMissedWorkingStart(group: Group, date: Date, t: Translate): string | undefined {
  const opening = getNextOpening(group?.settings, date);
  if (opening === undefined) return undefined;
  const time = formatDateHHmm(opening);
  const weekday = (getDayJs(opening).day() + 6) % 7;
  return opening - date.getTime() < DAY ? time : `${t(`title_app_date_day_names_short_${weekday + 1}`)} ${time}`;
}

export const hasPassed = (date: Date | undefined) => !!date && isAfter(date);

/** Why a message can't be scheduled for this moment; undefined if it can. */
export function findScheduleProblem(group: Group, date: Date): TextKey | undefined {
  if (hasPassed(date)) return 'invalid_schedule_message';
  return getNextOpening(group?.settings, date) === undefined ? undefined : 'invalid_schedule_message_in_working_time';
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
