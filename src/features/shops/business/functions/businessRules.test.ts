/*
 * Pins down the rules for roles, a business's state, its categories and its opening times, mostly
 * with tables of inputs and results. The cases sit on the boundaries, such as 30 against 31 days
 * left, and on missing values. The expected texts are the English ones, so they also depend on the
 * i18n tables.
 */
import { expect, test } from 'vitest';
import i18n from '@/core/i18n/i18n';
import { lightTheme } from '@/core/ui/theme/theme';
import { RoleType } from '../constants/roles';
import {
  getBusinessStateColor,
  getBusinessStateDisplay,
  getBusinessStateErrorMessage,
  hasBenefit,
  isBusinessActiveValidated,
  isBusinessAlmostExpired,
  isBusinessExpired,
  isBusinessQrLocked,
} from './businessState';
import { findArea, getCorrectDefaultArea, getQrAmount, isHotelBusiness } from './categories';
import { getDayNameOfWeek, getDaysNameOfWeek, getWorkingTimeContent } from './openingTimes';
import { isGreaterOrEqualRole, isManager } from './roles';

const { OWNER, ADMIN, STAFF, TOVIK_SUPPORT } = RoleType;

test.each([
  ['support ranks above the owner', TOVIK_SUPPORT, OWNER, true],
  ['staff aren’t admins', STAFF, ADMIN, false],
  ['nothing is required', ADMIN, undefined, true],
  ['somebody without a role has no rights', undefined, STAFF, false],
])('roles: %s', (_, role, required, expected) => {
  expect(isGreaterOrEqualRole(role, required)).toBe(expected);
});

test('staff and customers manage nothing', () => {
  // Undefined is in the list too, because a person without a role must not count as a manager.
  const managers = [OWNER, ADMIN, STAFF, TOVIK_SUPPORT, RoleType.CUSTOMER, undefined].filter(isManager);
  expect(managers).toEqual([OWNER, ADMIN, TOVIK_SUPPORT]);
});

/**
 * A business that passes every check; the cases below change only its remaining days.
 */
const open = { state: 'validated', is_active: true, is_active_benefit: true };
/**
 * `interface` is a reserved word in modules and can't be a variable's name, hence `grey`.
 */
const { secondaryGreen, interface: grey } = lightTheme.color;

// Zero days is the case to watch: the business is expired and no longer listed, yet its text and
// colour are still the active ones until the number goes below zero. No number at all means no
// end.
test.each([
  // days left, over, almost over, listed, text, colour
  [31, false, false, true, 'Active: 31 day(s) left', secondaryGreen],
  [30, false, true, true, 'Active: 30 day(s) left', secondaryGreen],
  [0, true, false, false, 'Active: 0 day(s) left', secondaryGreen],
  [-3, true, false, false, 'Expired', grey[60]],
  [undefined, false, false, true, 'Active: no end date', secondaryGreen],
])('a business with %s days left', (remaining_duration, isOver, isAlmostOver, isListed, text, color) => {
  const business = { ...open, remaining_duration };
  expect([isBusinessExpired(business), isBusinessAlmostExpired(business)]).toEqual([isOver, isAlmostOver]);
  // Both give the same result only because `open` has `is_active_benefit` set.
  expect([isBusinessActiveValidated(business), hasBenefit(business)]).toEqual([isListed, isListed]);
  expect(getBusinessStateDisplay(business, true, i18n.t)).toBe(text);
  expect(getBusinessStateColor(business, lightTheme)).toBe(color);
});

test('QR codes that were never bought are locked', () => {
  // A missing number counts as 0 and locks the codes, but a missing business isn't locked.
  expect([{}, { qr_remaining_duration: 0 }, { qr_remaining_duration: 1 }, undefined].map(isBusinessQrLocked)).toEqual([
    true,
    true,
    false,
    false,
  ]);
});

// The first reason that applies wins: being switched off hides the day off, and a day off counts
// even within working time.
test.each([
  ['switched off on a day off', { is_active: false, is_day_off: true }, 'Temporarily closed'],
  ['a day off', { is_active: true, is_day_off: true, is_in_working_time: true }, 'Closed today'],
  ['at night', { is_active: true }, 'Closed now'],
  ['open', { is_active: true, is_in_working_time: true }, ''],
])('why no orders are taken: %s', (_, business, expected) => {
  expect(getBusinessStateErrorMessage(business)).toBe(expected);
});

const categories = [{ type: '004', name: 'Hotel' }, { type: '001' }];
test('a business is shown in its first known category, or in the one that was asked for', () => {
  // '002' isn't among the categories, so the search goes on to '004'.
  expect(findArea(categories, ['002', '004'])?.name).toBe('Hotel');
  // An area that was asked for but isn't known gives nothing, without falling back to the
  // business's own areas.
  expect(findArea(categories, ['002', '004'], '009')).toBeUndefined();
  // The wanted area is kept if the business has it; in the next case '009' matches none, so all
  // its own areas are returned.
  expect(getCorrectDefaultArea(['004', '002'], ['002'])).toEqual(['002']);
  expect(getCorrectDefaultArea(['004', '002'], ['009'])).toEqual(['004', '002']);
});

test('a hotel’s room has one QR code', () => {
  const hotel = { business_areas: ['001', '004'] };
  // '004' makes it a hotel even as the second area. Without a business the amount is 4.
  expect([isHotelBusiness(hotel), getQrAmount(hotel), getQrAmount(undefined)]).toEqual([true, 1, 4]);
});

// Days are counted from 0 for Monday, and a full week is written as one phrase.
test.each([
  [[0, 2], 'Mon, Wed'],
  [[0, 1, 2, 3, 4, 5, 6], 'Every day'],
  [[], ''],
])('the days %j are written as "%s"', (days_of_week, expected) => {
  expect(getDaysNameOfWeek({ days_of_week })).toBe(expected);
});

test('any day that isn’t known is a Sunday', () => {
  // 6 is the real Sunday, while 9 is out of range and gets the same name.
  expect([0, 6, 9].map(day => getDayNameOfWeek(i18n.t, day))).toEqual(['Monday', 'Sunday', 'Sunday']);
});

test('a day off hides its opening hours', () => {
  const working_times = [
    { start_time: '08:00', end_time: '12:00' },
    { start_time: '13:00', end_time: '22:00' },
  ];
  expect(getWorkingTimeContent({ working_times })).toBe('08:00~12:00, 13:00~22:00');
  // The times are still given, so this shows that the close date takes precedence.
  expect(getWorkingTimeContent({ working_times, is_close_date: true })).toBe('Closed on this day');
});
