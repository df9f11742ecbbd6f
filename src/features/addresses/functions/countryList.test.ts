/*
 * Checks the order, the search and the ticking of countries against the real country data. The
 * expected codes follow the order of that data, and `everywhere` is the full list that the later
 * tests search or slice.
 */
import { expect, test } from 'vitest';
import i18n from '@/core/i18n/i18n';
import { DEFAULT_ALL_ID } from '@/core/utils/globalVariable';
import { areAllChosen, listCountries, searchCountries, toggleAllCountries, toggleCountry } from './countryList';

const codes = (countries: ReturnType<typeof listCountries>) => countries.map(({ code }) => code).join(' ');
const everywhere = listCountries(false, '');

test('who waits for a code finds their own country first, if codes are sent there', () => {
  const others = 'ID EG TW PH MX AR IN GB SA PE DZ IQ ZA FR IT BR AT CH LI LU BE CO';
  expect(codes(listCountries(true, 'KR'))).toBe(`KR VN US JP ES UZ DE ${others}`);
  // AU isn't among the countries that get codes, so nothing moves up and the data's order stays.
  expect(codes(listCountries(true, 'AU'))).toBe(`VN US KR JP ES UZ DE ${others}`);
});

test.each([
  ['part of a calling code', '8', 'VN CN KR JP UZ TW'],
  ['a whole one', '+82', 'KR'],
  ['a name without its accents, with blanks around it', ' peru ', 'PE'],
  ['nothing', '', codes(everywhere)],
  ['what is nowhere', 'atlantis', ''],
])('searching for %s', (_, search, found) => {
  expect(codes(searchCountries(everywhere, search, i18n.t))).toBe(found);
});

test('several countries: one less is not all', () => {
  const countries = everywhere.slice(0, 3);
  // As many are shown as there are countries, so the result replaces KR instead of adding to it.
  const all = toggleAllCountries(['KR'], countries, countries);
  expect(all).toEqual([DEFAULT_ALL_ID, 'VN', 'US', 'CN']);
  expect(toggleCountry(all, 'US')).toEqual(['VN', 'CN']);
  expect(toggleCountry(['VN'], 'KR')).toEqual(['VN', 'KR']);
  expect(toggleAllCountries(all, countries, countries)).toEqual([]);
});

test('"all" above the hits of a search takes only them, and takes them back', () => {
  const hits = everywhere.slice(0, 2);
  // Two hits are fewer than all countries, so they're appended after KR, without `DEFAULT_ALL_ID`.
  const chosen = toggleAllCountries(['KR'], hits, everywhere);
  expect([chosen, areAllChosen(chosen, hits, everywhere)]).toEqual([['KR', 'VN', 'US'], true]);
  expect(toggleAllCountries(chosen, hits, everywhere)).toEqual(['KR']);
  // No hits must not count as all, though `every` is true for an empty list.
  expect([areAllChosen(chosen, everywhere, everywhere), areAllChosen(chosen, [], everywhere)]).toEqual([false, false]);
});
