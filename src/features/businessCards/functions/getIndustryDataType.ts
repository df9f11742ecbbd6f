import i18n, { type Translate } from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';

const industries = new Map<string, TextKey>([
  ['MANUFACTURING', 'title_business_card_industry_manufacturing'],
  ['SERVICE', 'title_business_card_industry_service'],
  ['TRADE', 'title_business_card_industry_trade'],
  ['OTHER', 'title_business_card_industry_other'],
]);

/** The industry of a business card, named. Nothing for an unknown one. */
export function getIndustryDataType(industry: string | null | undefined, t: Translate = i18n.t) {
  const name = industries.get(industry ?? '');
  return industry && name ? { id: industry, name: t(name) } : undefined;
}
