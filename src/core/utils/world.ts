import { countryDatas } from '@/core/i18n/countries';
import i18n from '@/core/i18n/i18n';

/** The entry for "all countries". */
export const world = {
  get name() {
    return i18n.t('title_select_country_global');
  },
  nation: 'title_select_country_global',
  flag: '🌍',
  code: 'WORLD',
  dial_code: 'Global',
} as const;

export const ContryDataGobal = [world, ...countryDatas];
