/*
 * Finds the translated name for an industry as a card stores it.
 */
import i18n, { type Translate } from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { CompanyIndustry } from '../constants/cardTypes';

/**
 * The `Record` type demands a text for every industry, so a new one without a name doesn't
 * compile.
 */
const names: Record<CompanyIndustry, TextKey> = {
  MANUFACTURING: 'title_business_card_industry_manufacturing',
  SERVICE: 'title_business_card_industry_service',
  TRADE: 'title_business_card_industry_trade',
  OTHER: 'title_business_card_industry_other',
};

/** The industry of a business card, named. Nothing for an unknown one. */
export function getIndustryDataType(industry: string | null | undefined, t: Translate = i18n.t) {
  // Searching the known values narrows a free text to `CompanyIndustry`; null matches none.
  const known = Object.values(CompanyIndustry).find(name => name === industry);
  return known && { id: known, name: t(names[known]) };
}
