import type { PlannerRepeatFields } from '@/core/network/services/plannerRequests';
import { EventRepeatType, RepeatOption, VereriziRepeatTime } from '@/core/storage/tables/taskValues';
import {
  formatDateDefaultServer,
  getDayJs,
  getDayOfWeek,
  getWeekOfMonth,
  isSameDay,
  type DateInput,
} from '@/core/utils/dates';
import { digitsOf, withPlainDigits } from '@/core/utils/digits';
import { isDeepEqual } from '@/core/utils/values';
import { onOwnDays } from '@/features/planner/functions/itemDays';
import { getRepeatEnd, handleRepeatRequest, type RepeatRule } from '@/features/planner/functions/repeatRules';
import type { RepeatRecord } from '../constants/repeatRecord';

/** On which days a weekly, monthly or yearly item repeats. */
export type DayRule = Pick<
  PlannerRepeatFields,
  'repeat_weekday' | 'repeat_setpos' | 'repeat_monthday' | 'repeat_month' | 'repeat_option'
>;

/** An item without a start date repeats from today on. */
export const startOf = (from: DateInput) => getDayJs(from || undefined);

const LARGEST_INTERVAL = new Map<string, number>([
  [EventRepeatType.EVERY_DAY, 99],
  [EventRepeatType.EVERY_WEEK, 52],
  [EventRepeatType.EVERY_MONTH, 12],
  [EventRepeatType.EVERY_YEAR, 10],
]);
const LARGEST_COUNT = 720;

/** What the interval's field shows after a change. A text that doesn't begin with a number can't be corrected yet. */
export function clampInterval(text: string, type: string): string {
  const typed = Number.parseInt(withPlainDigits(text));
  if (Number.isNaN(typed)) return '';
  return String(Math.min(Math.max(typed, 1), LARGEST_INTERVAL.get(type) ?? 1));
}

export function clampCount(text: string): string {
  const digits = digitsOf(text).slice(0, 3);
  if (!digits) return '';
  if (Number(digits) === 0) return '1';
  return Number(digits) > LARGEST_COUNT ? String(LARGEST_COUNT) : digits;
}

/** At least one stays chosen, and the order is that of choosing. */
export function toggleChosen(chosen: readonly number[], value: number): number[] {
  if (!chosen.includes(value)) return [...chosen, value];
  return chosen.length > 1 ? chosen.filter(other => other !== value) : [...chosen];
}

const { REPEAT_MONTH_OPTION_1, REPEAT_MONTH_OPTION_2, REPEAT_MONTH_OPTION_3 } = RepeatOption;
const { REPEAT_YEAR_OPTION_1, REPEAT_YEAR_OPTION_2, REPEAT_YEAR_OPTION_3 } = RepeatOption;
export const MONTH_OPTIONS = [REPEAT_MONTH_OPTION_1, REPEAT_MONTH_OPTION_2, REPEAT_MONTH_OPTION_3] as const;
export const YEAR_OPTIONS = [REPEAT_YEAR_OPTION_1, REPEAT_YEAR_OPTION_2, REPEAT_YEAR_OPTION_3] as const;

/** The stored option if the block has it, else the block's first. */
export const firstOption = <Option extends string>(options: readonly Option[], stored: unknown): Option =>
  options.find(option => option === stored) ?? options[0]!;

const weekdayInMonth = (from: DateInput): DayRule => ({
  repeat_weekday: [getDayOfWeek(startOf(from))],
  repeat_setpos: getWeekOfMonth(startOf(from)),
});

/** `days` are those of the grid, which only the third option uses. */
export function monthRule(option: string, from: DateInput, days: readonly number[]): DayRule {
  if (option === REPEAT_MONTH_OPTION_2) return { repeat_option: option, ...weekdayInMonth(from) };
  const isOwnChoice = option === REPEAT_MONTH_OPTION_3;
  return { repeat_option: option, repeat_monthday: isOwnChoice ? [...days] : [startOf(from).date()] };
}

/** `months` are those of the grid, which only the third option uses. */
export function yearRule(option: string, from: DateInput, months: readonly number[]): DayRule {
  const ownMonth = [startOf(from).month() + 1];
  if (option === REPEAT_YEAR_OPTION_2)
    return { repeat_option: option, ...weekdayInMonth(from), repeat_month: ownMonth };
  return {
    repeat_option: option,
    repeat_monthday: [startOf(from).date()],
    repeat_month: option === REPEAT_YEAR_OPTION_3 ? [...months] : ownMonth,
  };
}

/** What changes in a rule when its item begins on another day: "the second Friday" follows, chosen days stay. */
export function ruleForStart(rule: RepeatRule, from: DateInput): DayRule {
  const { repeat_type: type, repeat_weekday: weekdays } = rule;
  const option = String(rule.repeat_option);
  if (isSameDay(rule.from_date || undefined, from)) return {};
  if (type === EventRepeatType.EVERY_WEEK) {
    const isOwnDay = weekdays?.length === 1 && weekdays[0] === getDayOfWeek(startOf(rule.from_date));
    return isOwnDay ? { repeat_weekday: [getDayOfWeek(startOf(from))] } : {};
  }
  if (type === EventRepeatType.EVERY_MONTH && MONTH_OPTIONS.some(known => known === option)) {
    return monthRule(option, from, rule.repeat_monthday ?? []);
  }
  if (type === EventRepeatType.EVERY_YEAR && YEAR_OPTIONS.some(known => known === option)) {
    return yearRule(option, from, rule.repeat_month ?? []);
  }
  return {};
}

export const repeatRuleFields = (rule: DayRule) => ({
  repeatWeekDay: rule.repeat_weekday ?? undefined,
  repeatSetPos: rule.repeat_setpos ?? undefined,
  repeatOption: typeof rule.repeat_option === 'string' ? rule.repeat_option : undefined,
  repeatMonthday: rule.repeat_monthday ?? undefined,
  repeatMonth: rule.repeat_month ?? undefined,
});

/** The editor's fields for what was chosen in the repeat settings. */
const fieldsOfRepeat = (chosen: RepeatRecord): PlannerRepeatFields => ({
  repeat_type: chosen.repeat.id,
  repeat_count:
    chosen.timeSelect === VereriziRepeatTime.LIMIT && chosen.repeat.id !== EventRepeatType.CANNOT_REPEAT
      ? chosen.repeatCount || undefined
      : undefined,
  repeat_until: chosen.repeatUtil,
  is_repeat_forever: chosen.timeSelect === VereriziRepeatTime.FOREVER,
  repeat_end_type: chosen.timeSelect,
  repeat_interval: chosen.repeatInterval || 1,
  repeat_weekday: chosen.repeatWeekDay,
  repeat_setpos: chosen.repeatSetPos,
  repeat_option: chosen.repeatOption,
  repeat_monthday: chosen.repeatMonthday,
  repeat_month: chosen.repeatMonth,
});

/** What a rule says, without what an earlier choice has left in it. */
function meaningOf(form: RepeatRule): RepeatRule {
  const own = onOwnDays(form);
  const end = getRepeatEnd(own);
  const rule = {
    ...own,
    ...end,
    repeat_until: end.repeat_until && formatDateDefaultServer(end.repeat_until),
    repeat_end_type: undefined,
    repeat_interval: form.repeat_interval || 1,
  };
  handleRepeatRequest(rule);
  return rule;
}

/** The form with what was chosen in the repeat settings. One that says the same as before stays as it is, and unedited. */
export function withRepeat<Form extends RepeatRule>(form: Form, chosen: RepeatRecord): Form {
  const changed = { ...form, ...fieldsOfRepeat(chosen) };
  return isDeepEqual(meaningOf(changed), meaningOf(form)) ? form : changed;
}
