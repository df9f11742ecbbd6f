/*
 * Checks the headings, first sort, colours and explanations of the customer table, and the text of
 * a benefit's limit. The expected strings are the translated ones, so these tests cover the choice
 * of translation key as well as the logic, and a reworded translation breaks them.
 */
import { expect, test } from 'vitest';
import i18n from '@/core/i18n/i18n';
import { lightTheme } from '@/core/ui/theme/theme';
import { CustomerOrderField, CustomerStatisticBy } from '../constants/customers';
import { getBenefitText } from './benefitTexts';
import {
  getColorStatus,
  getCustomerAnnotationData,
  getCustomerFieldDisplayList,
  getCustomerHeaderTitle,
  getDefaultCustomerSort,
  getStatusByCount,
} from './customerTexts';

const { BY_MONEY, BY_COUNT } = CustomerStatisticBy;

// The third row passes no statistic, and the two functions then fall back differently: the columns
// to the counts, the sort to the name and BY_MONEY.
test.each([
  ['by money', BY_MONEY, 'Customer, Rank, Phone, Spent', 'customer_name', BY_MONEY],
  ['by count', BY_COUNT, 'Customer, O, B, P, NP, C, N', '-count_o', BY_COUNT],
  [
    'by nothing: the table counts, the list is sorted by name',
    undefined,
    'Customer, O, B, P, NP, C, N',
    'customer_name',
    BY_MONEY,
  ],
])('customers %s', (_, statisticBy, columns, order_field, statistic_by) => {
  // Joining the headings also shows up a field without one, which would leave nothing between two
  // commas.
  expect(getCustomerFieldDisplayList(statisticBy).map(getCustomerHeaderTitle).join(', ')).toBe(columns);
  expect(getDefaultCustomerSort('shop', 'LOYAL', statisticBy)).toEqual({
    business_id: 'shop',
    customer_type: 'LOYAL',
    order_field,
    statistic_by,
  });
});

test('only some counts have a colour and a name as the outcome of a booking', () => {
  const { COUNT_C, COUNT_O } = CustomerOrderField;
  // An outcome is the pair of colour and name, and both are empty for a field like COUNT_O.
  const outcomeOf = (field: string) => [getColorStatus(field, lightTheme), getStatusByCount(field, i18n.t)];
  expect([outcomeOf(COUNT_C), outcomeOf(COUNT_O)]).toEqual([
    [lightTheme.color.accents.primary, 'Cancelled'],
    ['', ''],
  ]);
});

test('an abbreviation is explained, and a column without one has no heading when it is sorted backwards', () => {
  expect(getCustomerAnnotationData(CustomerOrderField.COUNT_NP)).toMatchObject({ short: 'NP', full: 'Not paid' });
  expect(getCustomerHeaderTitle(CustomerOrderField.COUNT_O_DESC)).toBe('');
});

// The last row has a count and a duration but no `is_limited`, and without that flag neither is
// mentioned.
test.each([
  ['a limit by the day', { is_limited: true, limit_count: 2, duration: 'every_day' }, 'Lunch (up to 2× a day)'],
  ['a limit for good', { is_limited: true, limit_count: 1, duration: 'unlimited' }, 'Lunch (up to 1×)'],
  ['no limit', { limit_count: 2, duration: 'every_day' }, 'Lunch'],
])('a benefit with %s', (_, limit, expected) => {
  expect(getBenefitText({ name: 'Lunch', ...limit }, i18n.t)).toBe(expected);
});
