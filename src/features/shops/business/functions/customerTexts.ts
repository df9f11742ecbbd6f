/*
 * Turns the codes of customer types, table columns and booking outcomes into translated texts and
 * theme colours, and chooses the columns and the first sort of the customer table. The maps and
 * the legend hold only translation keys or parts of them, and the translation is looked up at each
 * call. Most lookups answer an unknown code with an empty string, so callers can pass raw values
 * from the server; the explanation of an abbreviation falls back to COUNT_N instead.
 */
import i18n, { type Translate } from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import type { Theme } from '@/core/ui/theme/theme';
import { CustomerOrderField, CustomerStatisticBy, MyCustomerType } from '../constants/customers';

/**
 * Keys are `unknown` so that plain strings and undefined can be looked up without a cast. What
 * isn't in the map gives ''.
 */
const textOf = (texts: Map<unknown, TextKey>, key: unknown) => {
  const text = texts.get(key);
  return text ? i18n.t(text) : '';
};

// --- Types ---

const TYPES = new Map<unknown, TextKey>([
  [MyCustomerType.NORMAL, 'title_admin_customer_type_default'],
  [MyCustomerType.LOYAL, 'title_admin_customer_type_loyal'],
  [MyCustomerType.RESTRICTED, 'title_admin_customer_type_limited'],
]);

export const getCustomerTypeTitle = (type?: string | null) => textOf(TYPES, type);

/** What an owner can set for a customer. */
export const customerTypeModalData = () =>
  [MyCustomerType.NORMAL, MyCustomerType.LOYAL, MyCustomerType.RESTRICTED].map(id => ({
    id,
    name: getCustomerTypeTitle(id),
  }));

// --- The columns of the customer table ---

const { CUSTOMER_NAME, COUNT_O, COUNT_B, COUNT_P, COUNT_NP, COUNT_C, COUNT_N, RANK, PHONE, MONEY } = CustomerOrderField;

/**
 * Only the plain fields are listed. A descending one such as COUNT_O_DESC has no entry, so its
 * heading is ''.
 */
const HEADERS = new Map<unknown, TextKey>([
  [CUSTOMER_NAME, 'title_admin_customer_manager_customer'],
  [COUNT_O, 'title_admin_customer_manager_order'],
  [COUNT_B, 'title_admin_customer_manager_book'],
  [COUNT_P, 'title_admin_customer_manager_pay'],
  [COUNT_NP, 'title_admin_customer_manager_no_pay'],
  [COUNT_C, 'title_admin_customer_manager_cancel'],
  [COUNT_N, 'title_admin_customer_manager_no_show'],
  [RANK, 'title_admin_customer_manager_rank_header'],
  [PHONE, 'title_admin_customer_manager_phone_header'],
  [MONEY, 'title_admin_customer_manager_money_header'],
]);

export const getCustomerHeaderTitle = (field?: string) => textOf(HEADERS, field);

/** The fields that count something. Their headers are abbreviations. */
export const getCommonCustomerOrderField = () => [COUNT_O, COUNT_B, COUNT_P, COUNT_NP, COUNT_C, COUNT_N];

/**
 * BY_MONEY gives four columns. Everything else, undefined included, gives seven: the name and the
 * six counts. `getDefaultCustomerSort` falls back the other way, to BY_MONEY.
 */
export const getCustomerFieldDisplayList = (statisticBy?: CustomerStatisticBy) =>
  statisticBy === CustomerStatisticBy.BY_MONEY
    ? [CUSTOMER_NAME, RANK, PHONE, MONEY]
    : [CUSTOMER_NAME, ...getCommonCustomerOrderField()];

/** How a list of customers is sorted at first. */
export const getDefaultCustomerSort = (
  business_id: string,
  customer_type?: string,
  statisticBy?: CustomerStatisticBy,
) =>
  statisticBy === CustomerStatisticBy.BY_COUNT
    ? { business_id, order_field: CustomerOrderField.COUNT_O_DESC, statistic_by: statisticBy, customer_type }
    : { business_id, order_field: CUSTOMER_NAME, statistic_by: CustomerStatisticBy.BY_MONEY, customer_type };

/**
 * `as const` keeps each word a literal type, so the keys composed from it below are exact ones and
 * not just any string.
 */
const LEGEND = {
  [COUNT_O]: 'order',
  [COUNT_B]: 'book',
  [COUNT_P]: 'pay',
  [COUNT_NP]: 'no_pay',
  [COUNT_C]: 'cancel',
  [COUNT_N]: 'no_show',
} as const;

/** What an abbreviation stands for. */
export function getCustomerAnnotationData(field: string) {
  // The cast only satisfies the index, and a field outside the legend finds nothing and is
  // explained like COUNT_N. COUNT_NP finds 'no_pay', which completes all three keys.
  const name = LEGEND[field as keyof typeof LEGEND] ?? LEGEND[COUNT_N];
  return {
    short: i18n.t(`title_admin_customer_manager_${name}`),
    full: i18n.t(`title_admin_customer_manager_annotation_modal_${name}`),
    description: i18n.t(`title_admin_customer_manager_annotation_modal_${name}_desc`),
  };
}

// --- Bookings by their outcome ---

export const getColorStatus = (field: string, { color }: Theme): string =>
  ({ [COUNT_C]: color.accents.primary, [COUNT_B]: color.accents.secondaryTertiary, [COUNT_N]: color.text[60] })[
    field
  ] ?? '';

/**
 * The lighter counterpart of `getColorStatus`. Both cover the same three fields and should keep
 * doing so, or an outcome would have a colour without a background.
 */
export const getBackgroundColor = (field: string, { color }: Theme): string =>
  ({
    [COUNT_C]: color.accents.primaryLight,
    [COUNT_B]: color.accents.secondaryTertiaryLight,
    [COUNT_N]: color.interface[30],
  })[field] ?? '';

const OUTCOMES = new Map<unknown, TextKey>([
  [COUNT_C, 'title_admin_customer_statistic_booking_cancel'],
  [COUNT_B, 'title_admin_customer_statistic_booking_order'],
  [COUNT_N, 'title_admin_customer_statistic_booking_no_show'],
]);

/**
 * Translates with the caller's `t`, where `textOf` uses the shared i18n.
 */
export function getStatusByCount(field: string, t: Translate): string {
  const text = OUTCOMES.get(field);
  return text ? t(text) : '';
}
