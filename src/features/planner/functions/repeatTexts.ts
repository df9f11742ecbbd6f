import i18n, { type Translate } from '@/core/i18n/i18n';
import { getCorrectLanguage, Languages } from '@/core/i18n/languages';
import type { TextKey } from '@/core/i18n/tables';
import type { PlannerRepeatFields } from '@/core/network/services/plannerRequests';
import { EventRepeatType, RepeatOption } from '@/core/storage/tables/taskValues';
import { getWeekdayAndWeekOfMonth, isLastWeekOfMonth, type DateInput } from '@/core/utils/dates';

type Numbers = readonly number[] | null | undefined;

const CHOICES: [id: keyof typeof EventRepeatType, title: TextKey, description?: TextKey][] = [
  [EventRepeatType.CANNOT_REPEAT, 'title_vererizi_create_repeat_none'],
  [EventRepeatType.EVERY_DAY, 'title_vererizi_create_repeat_daily', 'title_create_vererizi_repeat_day'],
  [EventRepeatType.EVERY_WEEK, 'title_vererizi_create_repeat_weekly', 'title_create_vererizi_repeat_week'],
  [EventRepeatType.EVERY_MONTH, 'title_vererizi_create_repeat_monthly', 'title_create_vererizi_repeat_month'],
  [EventRepeatType.EVERY_YEAR, 'title_vererizi_create_repeat_yearly', 'title_create_vererizi_repeat_year'],
];

export const getEventRepeatList = (t: Translate) =>
  CHOICES.map(([id, title, description]) => ({ id, title: t(title), description: description ? t(description) : '' }));

export function getEventRepeatListByType(type: string | null | undefined, t: Translate) {
  const [id, title] = CHOICES.find(([choice]) => choice === type) ?? CHOICES[0]!;
  return { id, title: t(title) };
}

/** Repeat rules count weekdays from Monday, which is 0. */
const SUNDAY = 6;
const MONDAY_TO_SATURDAY = [0, 1, 2, 3, 4, 5];

/** Vietnamese calls Monday to Saturday "day 2" to "day 7". No other language of the app does. */
const numbersWeekdays = () => getCorrectLanguage(i18n.current().language) === Languages.VI;

/** The chips of the weekly rule, Sunday first. */
export const getDaysOfWeek = (t: Translate) => [
  { key: SUNDAY, value: t('title_vererizi_repeat_weekday_sunday') },
  ...MONDAY_TO_SATURDAY.map(key => ({
    key,
    value: numbersWeekdays() ? String(key + 2) : t(`title_app_date_day_names_short_${key + 1}`),
  })),
];

/** Here Sunday is 0, as in a `Date`. */
export const mapNumberToWeekday = (weekday: number, t: Translate) => t(`title_app_date_day_names_${weekday || 7}`);

const ascending = (values: Numbers, lowest: number, highest: number) =>
  (values ?? []).filter(value => value >= lowest && value <= highest).sort((a, b) => a - b);

function weekdayText(weekday: number, t: Translate) {
  if (weekday === SUNDAY) return t('title_vererizi_repeat_weekday_sunday_description');
  return numbersWeekdays()
    ? t('title_create_vererizi_repeat_week_description').format(weekday + 2)
    : mapNumberToWeekday(weekday + 1, t);
}

/** Sorts the given list in place, so pass a copy of a stored one. */
export function getRepeatWeekdayValues(weekdays: number[], t: Translate) {
  weekdays.sort((a, b) => a - b);
  return ascending(weekdays, 0, SUNDAY).map(weekday => weekdayText(weekday, t));
}

export const getRepeatMonthdayValues = (days: Numbers, t: Translate) =>
  ascending(days, 1, 31).map(day => t('title_vererizi_repeat_month_day').format(day));

export const getRepeatMonthValues = (months: Numbers, t: Translate) =>
  ascending(months, 1, 12).map(month => t('title_vererizi_repeat_month').format(month));

/** Korean, Japanese and Chinese name the month first and the weekday last. */
const fromWeekdayToMonth = (parts: string[]) => {
  const isReversed = ([Languages.KO, Languages.JP, Languages.CN] as string[]).includes(
    getCorrectLanguage(i18n.current().language),
  );
  return (isReversed ? parts.reverse() : parts).join(' ');
};

/** The text for "every month on the second Friday". */
export function getMonthTitleOption2(
  date: DateInput,
  t: Translate,
  template = t('title_create_vererizi_repeat_month_option'),
) {
  const { weekday, weekOfMonth } = getWeekdayAndWeekOfMonth(date);
  const week = isLastWeekOfMonth(date)
    ? t('title_create_vererizi_weekday_number_last')
    : t('title_create_vererizi_weekday_number').format(weekOfMonth);
  return fromWeekdayToMonth([template.format(mapNumberToWeekday(weekday, t)), week]);
}

/** The text for "every year on the second Friday of March". */
export function getYearTitleOption2(
  date: DateInput,
  t: Translate,
  template = t('title_create_vererizi_repeat_year_option'),
) {
  const month = t('title_create_vererizi_repeat_year_of_month').format(getWeekdayAndWeekOfMonth(date).month);
  return fromWeekdayToMonth([getMonthTitleOption2(date, t, template), month]);
}

/** The days of a rule, in one line. */
export function getDescriptionRepeatWeekMonthYear(rule: PlannerRepeatFields, start: DateInput, t: Translate): string {
  const days = getRepeatMonthdayValues(rule.repeat_monthday, t).join(', ');
  switch (rule.repeat_type) {
    case EventRepeatType.EVERY_WEEK:
      return getRepeatWeekdayValues([...(rule.repeat_weekday ?? [])], t).join(', ');
    case EventRepeatType.EVERY_MONTH:
      return rule.repeat_option === RepeatOption.REPEAT_MONTH_OPTION_2
        ? getMonthTitleOption2(start, t, t('title_vererizi_repeat_month_day_on'))
        : days;
    case EventRepeatType.EVERY_YEAR:
      return rule.repeat_option === RepeatOption.REPEAT_YEAR_OPTION_2
        ? getYearTitleOption2(start, t, t('title_vererizi_repeat_year_month_on'))
        : t('title_vererizi_repeat_year_description').format(
            days,
            getRepeatMonthValues(rule.repeat_month, t).join(','),
          );
    default:
      return '';
  }
}
