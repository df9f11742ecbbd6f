import { getCountryName, SupportedCountries } from '@/core/i18n/countries';
import i18n from '@/core/i18n/i18n';
import type { CountryCodes } from '@/features/addresses/functions/countryList';

/** Names the countries of a filter; `allLabel` if they are none or all. */
export function getCountriesLabel(countries: CountryCodes, allLabel: string): string {
  if (countries.length === 0 || countries.length >= SupportedCountries.length) return allLabel;
  if (countries.length === 1) return getCountryName(String(countries[0]));
  return i18n.t('title_open_chat_filter_count').format(countries.length);
}
