import type { Translate } from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { BenefitDuration } from '../constants/benefits';

export interface Benefit {
  id?: string;
  name?: string | null;
  /** It can be used only so many times in each period. */
  is_limited?: boolean | null;
  limit_count?: number | null;
  /** A `BenefitDuration`. */
  duration?: string | null;
}

const PERIODS = new Map<unknown, TextKey>([
  [BenefitDuration.EVERY_DAY, 'title_my_benefit_one_day'],
  [BenefitDuration.EVERY_MONTH, 'title_my_benefit_one_month'],
  [BenefitDuration.EVERY_YEAR, 'title_my_benefit_one_year'],
]);

/** A benefit's name, with its limit: "Lunch (up to 2× a day)". */
export function getBenefitText(benefit: Benefit | null | undefined, t: Translate): string {
  const name = benefit?.name ?? '';
  if (!benefit?.is_limited) return name;
  const period = PERIODS.get(benefit.duration);
  const count = t('title_my_benefit_limit_count').format(benefit.limit_count ?? 0);
  return name + t('title_my_benefit_number_in_time').format(count, period ? t(period) : '');
}
