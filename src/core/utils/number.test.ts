import { afterEach, describe, expect, test } from 'vitest';
import { setLocalStorageItem } from '@/core/storage/keyValue';
import {
  formatMaxNumber,
  formatNumber,
  formatPoint,
  formatPrice,
  formatPriceOrigin,
  formatShortNumber,
  getBusinessCurrencyDisplay,
  getBusinessCurrencyUnit,
  getCorrectNumberPercent,
  getFullCurrencyByLanguage,
  getOriginNumberValue,
  getServerCurrencyByLanguage,
  getValueFormatNumberSeparator,
  isHexColorEqual,
  isInt,
  leadingZero,
  MAX_NUMBER_LONG_VALUE,
  registerBusinessCurrency,
} from './number';

const useLanguage = (language?: string) => setLocalStorageItem('DARO_LANGUAGE', language);
afterEach(() => useLanguage());

describe('numbers in every language', () => {
  test.each([
    ['en', '1,234,567.891', '1.2K', '₩ 12,000', 'USD'],
    ['ko', '1,234,567.891', '1.2천', '₩ 12,000', 'KRW'],
    ['vi', '1.234.567,891', '1,2 N', '₩ 12.000', 'VND'],
    ['cn', '1,234,567.891', '1234', '₩ 12,000', 'CNY'],
    ['jp', '1,234,567.891', '1234', '₩ 12,000', 'KRW'],
    ['ru', '1 234 567,891', '1,2 тыс.', '₩ 12 000', 'KRW'],
    ['es', '1.234.567,891', '1,2 mil', '₩ 12.000', 'KRW'],
    ['id', '1.234.567,891', '1,2 rb', '₩ 12.000', 'KRW'],
    ['eg', '1,234,567.891', '1.2 ألف', '₩ 12,000', 'KRW'],
    ['pt', '1.234.567,891', '1,2 mil', '₩ 12.000', 'KRW'],
    ['de', '1.234.567,891', '1234', '₩ 12.000', 'KRW'],
    ['en_dev', '1,234,567.891', '1.2K', '₩ 12,000', 'USD'],
  ])('%s', async (language, number, short, price, currency) => {
    useLanguage(language);
    const plainBlanks = (text: string) => text.replace(/[\u00a0\u202f]/g, ' ');
    expect(plainBlanks(formatNumber(1234567.8912))).toBe(number);
    expect(plainBlanks(formatShortNumber(1234))).toBe(short);
    expect(plainBlanks(formatPrice(12000))).toBe(price);
    expect(await getServerCurrencyByLanguage()).toBe(currency);
  });
});

test('nothing counts as 0', () => {
  expect([formatNumber(0), formatNumber(undefined), formatShortNumber(null)]).toEqual(['0', '0', '0']);
  expect([formatMaxNumber(undefined), formatMaxNumber(99), formatMaxNumber(100), formatMaxNumber(10, 9)]).toEqual([
    '0',
    '99',
    '+99',
    '+9',
  ]);
  expect([leadingZero(7), leadingZero('12'), isInt(2), isInt(2.5)]).toEqual(['07', '12', true, false]);
});

test.each([
  ['a debt', -12000, 'KRW', undefined, '- ₩ 12,000'],
  ['a decrease', 12000, 'KRW', '-', '-₩ 12,000'],
  ['an increase', 12000, 'AUD', '+', '+A$ 12,000'],
  ['cents', 12.5, 'USD', undefined, '$ 12.5'],
  ['nothing', undefined, 'VND', undefined, 'đ 0'],
  ['an unknown currency', 5, 'constructor', undefined, '₩ 5'],
])('price: %s', (_, amount, unit, prefix, shown) => {
  expect(formatPrice(amount, unit, prefix)).toBe(shown);
});

test('points and the currencies of businesses', () => {
  expect([formatPoint(1300), formatPoint(-300), formatPoint(null)]).toEqual(['1,300 P', '- 300 P', '0 P']);
  registerBusinessCurrency(id => ({ cafe: 'AUD' })[id]);
  expect(['cafe', 'other', ''].map(getBusinessCurrencyUnit)).toEqual(['AUD', 'KRW', 'KRW']);
  expect(getBusinessCurrencyDisplay('cafe')).toBe('A$');
  expect([getFullCurrencyByLanguage('KRW'), formatPriceOrigin('12,000', 'JPY')]).toEqual(['KRW - (₩)', '¥ 12,000']);
});

describe('typing an amount', () => {
  test('every text on the way to 1,234.05 stays as typed', () => {
    let field = '';
    for (const [key, display, value] of [
      ['1', '1', '1'],
      ['2', '12', '12'],
      ['3', '123', '123'],
      ['4', '1,234', '1234'],
      ['.', '1,234.', '1234'],
      ['0', '1,234.0', '1234'],
      ['5', '1,234.05', '1234.05'],
      ['9', '1,234.05', '1234.05'],
    ] as const) {
      expect(getOriginNumberValue(field + key, '0', 2, true)).toEqual({
        origin: field + key,
        display,
        floatValue: value,
      });
      field = display;
    }
  });

  test.each([
    ['nothing', '', 2, '0', '0'],
    ['no decimals in this currency', '12.34', 0, '12', '12'],
    ['a point in a currency without decimals', '12.', 0, '12', '12'],
    ['closing zeros', '1.50', 2, '1.50', '1.5'],
    ['two points', '1.2.3', 2, '1.2', '1.2'],
    ['a fraction only', '.5', 2, '0.5', '0.5'],
    ['a letter among the digits', '12a3', 2, '123', '123'],
    ['Arabic digits with their own decimal sign', '١٢٫٥', 2, '12.5', '12.5'],
    ['more than the field takes', '1234567890', 0, '999,999,999', '999999999'],
    ['more than the field takes, with a fraction', '1234567890.5', 2, '999,999,999', '999999999'],
  ])('%s', (_, text, scale, display, floatValue) => {
    expect(getOriginNumberValue(text, '0', scale, true, MAX_NUMBER_LONG_VALUE)).toMatchObject({ display, floatValue });
  });

  test('a text that is not being typed is left alone', () => {
    expect(getOriginNumberValue('1234.50', '0', 2)).toEqual({
      origin: '1234.50',
      display: '1234.50',
      floatValue: '1234.5',
    });
  });

  test('percentages and plain numbers', () => {
    expect(['', '7', '07', '45%', '٤٥', '250', '1000'].map(getCorrectNumberPercent)).toEqual([
      '0',
      '7',
      '7',
      '45',
      '45',
      '100',
      '100',
    ]);
    expect([getValueFormatNumberSeparator('12.5'), getValueFormatNumberSeparator('1,234', '7')]).toEqual([12.5, 7]);
  });
});

test.each([
  ['#FFF', '#ffffff', true],
  ['#ABC', 'aabbccff', true],
  ['#fff0', '#ffffff00', true],
  ['#fff', '#fffffe', false],
])('colours %s and %s', (a, b, areEqual) => {
  expect(isHexColorEqual(a, b)).toBe(areEqual);
});
