import { countryDatas } from '@/core/i18n/countries';
import i18n from '@/core/i18n/i18n';
import { AustraliaAddressData, VietnamAddressData } from './foreignRegions';
import { koreanRegions } from './koreanRegions';

export interface District {
  id: number;
  order: number;
  en: string;
  ko: string;
  vi?: string;
  latitude: number | null;
  longitude: number | null;
}

export interface Province {
  id: number;
  order: number;
  en: string;
  ko: string;
  vi?: string;
  children: readonly District[];
}

// --- Provinces ---

const SEOUL = 9;

export const SelectAddressData = koreanRegions;
export const DefaultSelectAddress = koreanRegions.find(province => province.id === SEOUL);

/** By country code; other countries show Korea's. */
const provinceTrees = new Map([
  ['VN', VietnamAddressData],
  ['AU', AustraliaAddressData],
]);

export const getProvinceListData = (countryCode?: string | null): readonly Province[] =>
  provinceTrees.get(countryCode ?? '') ?? koreanRegions;

// --- Countries ---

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

export const LanguageTranslatorList = [
  { name: 'Korea, Republic of South Korea', flag: '🇰🇷', code: 'KR', dial_code: '+82' },
  { name: 'United States', flag: '🇺🇸', code: 'US', dial_code: '+1' },
];
