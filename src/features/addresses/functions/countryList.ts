import { countryDatas, isCountrySupportNewOtp, type Country } from '@/core/i18n/countries';
import type { Translate } from '@/core/i18n/i18n';
import { DEFAULT_ALL_ID } from '@/core/utils/globalVariable';
import { includeText } from '@/core/utils/text';

/** ISO codes in the order in which they were chosen; `DEFAULT_ALL_ID` among them stands for every country. */
export type CountryCodes = readonly (string | number)[];

export const moveCountryToTop = (countries: readonly Country[], code: string) => [
  ...countries.filter(country => country.code === code),
  ...countries.filter(country => country.code !== code),
];

/** Either all countries, or those that get one-time codes, the person's own first. */
export const listCountries = (filterOTPSupported: boolean, ownCode: string): readonly Country[] =>
  filterOTPSupported
    ? moveCountryToTop(
        countryDatas.filter(({ code }) => isCountrySupportNewOtp(code)),
        ownCode,
      )
    : countryDatas;

/** By the name in the app's language, or by any part of the calling code. */
export const searchCountries = (countries: readonly Country[], search: string, t: Translate) =>
  countries.filter(({ nation, dial_code }) => includeText(t(nation), search) || includeText(dial_code, search));

export const toggleCountry = (chosen: CountryCodes, code: string): CountryCodes =>
  chosen.includes(code)
    ? // All but one aren't all.
      chosen.filter(known => known !== code && known !== DEFAULT_ALL_ID)
    : [...chosen, code];

/** Whether "All" is ticked. Above the hits of a search it speaks of them, and never stands for every country. */
export const areAllChosen = (chosen: CountryCodes, shown: readonly Country[], countries: readonly Country[]) =>
  shown.length === countries.length
    ? chosen.includes(DEFAULT_ALL_ID)
    : shown.length > 0 && shown.every(({ code }) => chosen.includes(code));

export function toggleAllCountries(
  chosen: CountryCodes,
  shown: readonly Country[],
  countries: readonly Country[],
): CountryCodes {
  const codes = shown.map(({ code }) => code);
  const areAll = areAllChosen(chosen, shown, countries);
  if (shown.length === countries.length) return areAll ? [] : [DEFAULT_ALL_ID, ...codes];
  if (areAll) return codes.reduce(toggleCountry, chosen);
  return [...chosen, ...codes.filter(code => !chosen.includes(code))];
}
