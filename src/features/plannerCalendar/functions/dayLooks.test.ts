import { expect, test } from 'vitest';
import i18n from '@/core/i18n/i18n';
import { saveMyCountry } from '@/core/storage/signInKeys';
import { lightTheme } from '@/core/ui/theme/theme';
import { dayColors, dayName, holidayCountryOf, lunarLabel, lunarLine } from './dayLooks';
import { changeToAnnounce, toggleCountry } from './settingChanges';

const { accents, secondary, secondaryGreen, text, interface: ground } = lightTheme.color;
const [saturday, sunday, monday] = ['2027-02-06', '2027-02-07', '2027-02-08'];
const holidayIn = (country_code: string) => [{ holiday_name: 'Feast', is_public_holiday: true, country_code }];

test.each([
  ['a workday', monday, false, [], { text: text[80] }],
  ['a Saturday', saturday, false, [], { text: secondary }],
  ['an own holiday on a Saturday', saturday, false, holidayIn('KR'), { text: accents.primary }],
  ['another country’s on a Sunday', sunday, false, holidayIn('VN'), { text: secondaryGreen }],
  ['an observance that is no day off', monday, false, [{ country_code: 'KR' }], { text: text[80] }],
  ['today', monday, true, [], { text: text[0], mark: ground[100] }],
  ['today, a Sunday', sunday, true, [], { text: text[0], mark: accents.primary }],
  ['today, an own holiday', monday, true, holidayIn('KR'), { text: text[0], mark: accents.primary }],
])('the number of %s', (_, date, isToday, holidays, colors) => {
  expect(dayColors(lightTheme, date, isToday, holidays, 'KR')).toEqual(colors);
});

test('a profile’s country is known by its language, a holiday’s by its code', () => {
  expect(['ko', 'en', 'AU', undefined].map(holidayCountryOf)).toEqual(['KR', 'US', 'AU', '']);
});

test.each([
  ['the lunar New Year in Korea', 'ko', '2027-02-07', 'Jan 1'],
  ['the same day in Vietnam', 'vi', '2027-02-07', ''],
  ['Tết is a day earlier', 'vi', '2027-02-06', 'Jan 1'],
  ['the first of a solar month', 'ko', '2027-05-01', 'Mar 25'],
  ['a solar term wins over the lunar date', 'ko', '2027-02-04', 'Spring'],
  ['the tenth lunar day', 'ko', '2027-02-16', '10'],
  ['the last day of a lunar month', 'ko', '2027-03-07', '29'],
  ['any other day', 'ko', '2027-02-10', ''],
  ['a day beyond the lunar tables', 'ko', '2150-02-01', ''],
])('beside the day number: %s', (_, country, date, label) => {
  saveMyCountry(country);
  expect(lunarLabel(date, i18n.t)).toBe(label);
});

test('the line above a day’s list', () => {
  saveMyCountry('ko');
  expect(lunarLine('2027-02-04', i18n.t)).toBe('Lunar: Dec 28 (Beginning of Spring)');
  expect(lunarLine('2027-02-07', i18n.t)).toBe('Lunar: Jan 1');
});

test('a screen reader says what stands on a day of the month', () => {
  const entry = {
    tasks: ['walk', 'dinner'],
    events: ['dinner'],
    holidays: [{ holiday_name: 'Seollal' }],
    birthdays: [{ id: 'jack', name: 'Jack' }],
  };
  expect(dayName(sunday, entry, i18n.t)).toBe("02/07/2027, Plans: 2, Seollal, It's Jack's birthday!");
  expect(dayName(monday, undefined, i18n.t)).toBe('02/08/2027');
});

test('saved settings tell the screen that shows what has changed', () => {
  const stored = { id: 'me', is_show_holidays: true, holidays_of_countries: { ko: true } };
  const twice = toggleCountry(toggleCountry(stored.holidays_of_countries, 'vi'), 'vi');
  expect(changeToAnnounce({ ...stored }, stored)).toBeUndefined();
  expect(changeToAnnounce({ ...stored, is_show_holidays: false }, stored)).toBe('UPDATE_HOLIDAY_SETTING');
  expect(changeToAnnounce({ ...stored, holidays_of_countries: twice }, stored)).toBe('UPDATE_HOLIDAY_SETTING');
  expect(changeToAnnounce({ ...stored, is_show_current_location_weather: true }, stored)).toBe(
    'UPDATE_WEATHER_LOCATION_SETTING',
  );
});
