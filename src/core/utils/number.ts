import i18n from '@/core/i18n/i18n';
import { getCorrectLanguage, getCurrentLanguage, Languages, localeOf } from '@/core/i18n/languages';
import { digitsOf, withPlainDigits } from './digits';

type Amount = number | null | undefined;

/** Cached: creating a formatter is far slower than using it, and lists format a number in every row. */
const formatters = new Map<string, Intl.NumberFormat>();

function formatterOf(language: string, notation: 'standard' | 'compact') {
  const key = `${language} ${notation}`;
  let formatter = formatters.get(key);
  if (!formatter) {
    const options = notation === 'compact' ? { notation, maximumFractionDigits: 1 } : undefined;
    formatter = new Intl.NumberFormat(localeOf(language), options);
    formatters.set(key, formatter);
  }
  return formatter;
}

/** Grouped as the language does it: 12,000 in English, 12.000 in Vietnamese. */
export const formatNumber = (value: Amount, language = getCorrectLanguage()) =>
  value ? formatterOf(language, 'standard').format(value) : '0';

/** For a count that may not be known, since 0 would be an answer. */
export const formatCount = (count: Amount) => (typeof count === 'number' ? formatNumber(count) : '–');

/** 1.2K in English, 1.2천 in Korean. */
export const formatShortNumber = (value: Amount) =>
  value ? formatterOf(getCorrectLanguage(), 'compact').format(value) : '0';

/** The count of a badge, which has room for two digits. */
export const formatMaxNumber = (count: Amount, max = 99) => ((count ?? 0) > max ? `+${max}` : String(count ?? 0));

export const isInt = (value: number) => value % 1 === 0;

export const leadingZero = (value: number | string) => String(value).padStart(2, '0');

/** What is typed into a percentage field, as a whole number up to 100. */
export function getCorrectNumberPercent(text: string): string {
  return String(Math.min(Number(digitsOf(text)), 100));
}

// Amount fields. They write numbers the English way, whatever the language.

export const DEFAULT_SEPARATOR = { decimal: '.', thousands: ',' } as const;
export const MAX_NUMBER_LONG_VALUE = 999_999_999;

export interface NumberInput {
  /** As typed. */
  origin: string;
  /** What the field shows. */
  display: string;
  /** The number without grouping, "." before its decimals. */
  floatValue: string;
}

function readAmount(text: string, decimalScale: number, maximum?: number): Omit<NumberInput, 'origin'> {
  const [wholePart = '', fractionPart] = withPlainDigits(text).split(DEFAULT_SEPARATOR.decimal);
  const whole = Number(wholePart.replace(/\D/g, ''));
  if (maximum !== undefined && whole > maximum) {
    return { display: formatNumber(maximum, Languages.EN), floatValue: String(maximum) };
  }
  const grouped = formatNumber(whole, Languages.EN);
  if (fractionPart === undefined || decimalScale <= 0) return { display: grouped, floatValue: String(whole) };

  // A non-digit between digits becomes 0. Trailing zeros stay visible, or 1.05 could never be typed.
  const typed = fractionPart.slice(0, decimalScale).replace(/\D+$/, '').replace(/\D/g, '0');
  const significant = typed.replace(/0+$/, '');
  return {
    display: grouped + DEFAULT_SEPARATOR.decimal + typed,
    floatValue: significant ? `${whole}.${significant}` : String(whole),
  };
}

/** Parses an amount field's text. Unless it was `typed` or ends in the decimal separator, it is displayed unchanged. */
export function getOriginNumberValue(
  text: string | null | undefined,
  fallback = '0',
  decimalScale = 2,
  typed = false,
  maximum?: number,
): NumberInput {
  if (!text) return { origin: fallback, display: fallback, floatValue: fallback };
  const { display, floatValue } = readAmount(text, decimalScale, maximum);
  return { origin: text, display: typed || text.endsWith(DEFAULT_SEPARATOR.decimal) ? display : text, floatValue };
}

/** A string with group separators gives the fallback. */
export const getValueFormatNumberSeparator = (text: string | null | undefined, fallback: number | string = 0) =>
  Number(text) || Number(fallback);

// Currency

export const ServerCurrencyUnit = {
  VND: 'VND',
  KRW: 'KRW',
  USD: 'USD',
  AUD: 'AUD',
  JPY: 'JPY',
  CNY: 'CNY',
} as const;
export type ServerCurrencyUnit = keyof typeof ServerCurrencyUnit;

export const DEFAULT_SERVER_CURRENCY_UNIT = ServerCurrencyUnit.KRW;

/** Put before a price to mark an increase or a decrease. */
export const CurrencyPrefix = { PLUS: '+', MINUS: '-' } as const;

const symbols = new Map<string | null | undefined, string>([
  ['KRW', '₩'],
  ['VND', 'đ'],
  ['USD', '$'],
  ['AUD', 'A$'],
  ['JPY', '¥'],
  ['CNY', '¥'],
]);

type Unit = string | null;

export const getClientCurrencyDisplay = (unit?: Unit) => symbols.get(unit) ?? '₩';

export const getAllowDecimalByCurrency = (unit?: Unit) =>
  unit === ServerCurrencyUnit.USD || unit === ServerCurrencyUnit.AUD;

export const formatPriceOrigin = (amount: string, unit?: Unit) => `${getClientCurrencyDisplay(unit)} ${amount}`;

export function formatPrice(amount: Amount, unit: Unit = DEFAULT_SERVER_CURRENCY_UNIT, prefix = ''): string {
  const isNegative = !!amount && amount < 0;
  return (isNegative ? '- ' : prefix) + formatPriceOrigin(formatNumber(Math.abs(amount ?? 0)), unit);
}

export function formatPoint(amount: Amount): string {
  const points = i18n.t('title_business_point_value').format(formatNumber(Math.abs(amount ?? 0)));
  return amount && amount < 0 ? `- ${points}` : points;
}

let readBusinessCurrency: (businessId: string) => string | null | undefined = () => undefined;

/** The wallet feature registers here how to look up a business's currency. */
export function registerBusinessCurrency(read: typeof readBusinessCurrency) {
  readBusinessCurrency = read;
}

export const getBusinessCurrencyUnit = (businessId?: string | null) =>
  (businessId && readBusinessCurrency(businessId)) || DEFAULT_SERVER_CURRENCY_UNIT;

export const getBusinessCurrencyDisplay = (businessId?: string | null) =>
  getClientCurrencyDisplay(getBusinessCurrencyUnit(businessId));

/** An entry of the currency list: "KRW - (₩)". */
export const getFullCurrencyByLanguage = (unit: string) => `${unit} - (${getClientCurrencyDisplay(unit)})`;

const currencyOfLanguage = new Map<string, ServerCurrencyUnit>([
  [Languages.EN, 'USD'],
  [Languages.VI, 'VND'],
  [Languages.CN, 'CNY'],
]);

export const getServerCurrencyByLanguage = async (): Promise<ServerCurrencyUnit> =>
  currencyOfLanguage.get(getCorrectLanguage(getCurrentLanguage())) ?? DEFAULT_SERVER_CURRENCY_UNIT;

// Colours

/** "#RRGGBBAA" without "#", from any of the short forms. */
function fullHexColor(color: string): string {
  const digits = color.replace('#', '').toLowerCase();
  const doubled = digits.length === 3 || digits.length === 4 ? digits.replace(/./g, '$&$&') : digits;
  return doubled.length === 6 ? `${doubled}ff` : doubled;
}

export const isHexColorEqual = (a: string, b: string) => fullHexColor(a) === fullHexColor(b);
