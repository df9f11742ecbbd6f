import type { Translate } from '@/core/i18n/i18n';
import { formatDateMMDDYYYY } from '@/core/utils/dates';
import type { RepeatRule } from '@/features/planner/functions/repeatRules';
import { getDescriptionRepeatWeekMonthYear, getEventRepeatListByType } from '@/features/planner/functions/repeatTexts';

function endText({ is_repeat_forever, repeat_count, repeat_until }: RepeatRule, t: Translate) {
  if (is_repeat_forever) return '';
  if (repeat_count && repeat_count > 0) return t('title_create_vererizi_repeat_number_count').format(repeat_count);
  return repeat_until ? t('title_create_vererizi_repeat_util_date').format(formatDateMMDDYYYY(repeat_until)) : '';
}

/** How an item repeats, and until when: "Weekly (Monday) (5 times)". */
export function repeatSummary(rule: RepeatRule, t: Translate): string {
  const days = getDescriptionRepeatWeekMonthYear(rule, rule.from_date || undefined, t);
  const details = [days, endText(rule, t)].flatMap(text => (text ? `(${text})` : []));
  return [getEventRepeatListByType(rule.repeat_type, t).title, ...details].join(' ');
}
