/*
 * Turns products, addresses and vouchers into labelled rows and a coloured status for display. The
 * translator and the theme are passed in, so nothing here remembers a language or a palette, and
 * callers have to ask again when either changes. `getProductInfo` puts its rows together from the
 * smaller functions, while the status comes from a table built once on loading.
 */
import type { Translate } from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import type { ProductModel } from '@/core/network/answers/products';
import type { Palette, Theme } from '@/core/ui/theme/theme';
import { formatDateMMDDYYYY, formatDateMMDDYYYYHHmm, parseTimeServer } from '@/core/utils/dates';
import { formatNumber } from '@/core/utils/number';
import { ProductType } from '@/features/shops/business/constants/productType';

/** A line of details: its label and its text. */
export interface DetailRow {
  key: string;
  value: string;
}

type Product = Partial<ProductModel> | null | undefined;
type Address = { short_address?: string | null; name?: string | null; display_address?: string | null };

/** The whole address, or a short one for lists. */
export const getDisplayAddress = (address?: Address | null, isFull = false): string =>
  (isFull ? address?.display_address : (address?.short_address ?? address?.name)) ?? '';

/** With `length`, only the end of the name: the rooms of one house often begin alike. */
export function getProductDisplayName(product?: { name?: string | null } | null, length = 0): string {
  const name = product?.name?.trim() ?? '';
  // With a length of 3, 'House A 301' gives '301'. A name shorter than the length comes back
  // whole.
  return length > 0 ? name.slice(-length) : name;
}

export function getOpenDate(t: Translate, product?: Product): DetailRow {
  // A missing product, missing info or missing hours all end in the text for closed.
  const hours = product?.info?.open_time;
  return {
    key: t('title_client_product_detail_open_time'),
    value: hours
      ? [hours.start_time, hours.end_time].map(parseTimeServer).join(' ~ ')
      : t('title_client_product_detail_business_closed'),
  };
}

type Period = { start_time?: string | null; end_time?: string | null };

/** When a voucher can be used, in two lines. */
export function getOpenTimeVoucher(t: Translate, voucher?: Period | null): DetailRow {
  // An empty row instead of undefined, so the caller can show the result without a check.
  if (!voucher) return { key: '', value: '' };
  const { start_time, end_time } = voucher;
  // No end means that the voucher has no time limit, and the second line says so.
  const end = end_time ? formatDateMMDDYYYYHHmm(end_time) : t('title_voucher_create_unlimited_time');
  return {
    key: t('title_client_product_detail_open_time'),
    value: [
      t('title_client_product_detail_start_time_voucher').format(formatDateMMDDYYYYHHmm(start_time)),
      t('title_client_product_detail_end_time_voucher').format(end),
    ].join('\n'),
  };
}

/** What customers read about a product. `isDetailed` is for its own page. */
export function getProductInfo(product: Product, isDetailed: boolean, t: Translate): DetailRow[] {
  if (!product) return [];
  const { close_dates, address, capacity, acreage } = product.info ?? {};
  const row = (key: TextKey, value: string) => ({ key: t(key), value });
  const opening = getOpenDate(t, product);
  const place = row('title_client_product_detail_address', getDisplayAddress(address, true));
  const people = row(
    'title_client_product_detail_capacity',
    t('title_client_product_detail_capacity_detail').format(formatNumber(capacity)),
  );
  // The short form stops here, before the name of the business, the days off and the area.
  if (!isDetailed) return [opening, place, people];

  const rows = [row('title_client_product_detail_business_name', product.business?.name ?? ''), opening];
  // The row is left out if there are no days off; otherwise it stands between the hours and the
  // address, so it has to be added before those.
  if (close_dates?.length) {
    rows.push(row('title_client_product_detail_day_off', close_dates.map(day => formatDateMMDDYYYY(day)).join(', ')));
  }
  rows.push(place, people);
  // Each blank value is named because a plain truth test would also drop an area of 0.
  if (acreage !== undefined && acreage !== null && acreage !== '') {
    rows.push(row('title_client_product_detail_area', String(acreage)));
  }
  return rows;
}

/**
 * A palette may lack the kiosk colours, and then a general one takes their place.
 */
const paid = ({ kiosk, secondaryGreen }: Palette) => kiosk?.paid ?? secondaryGreen;
const waiting = ({ kiosk, accents }: Palette) => kiosk?.waitingPayment ?? accents.secondaryTertiary;

/**
 * The colour is a function because the table exists before any palette is known.
 */
type Status = readonly [TextKey, color: (palette: Palette) => string];
const SERVED: Status = ['title_product_status_serve', paid];
/**
 * Keys are `unknown` so that a lookup accepts whatever type a product carries, undefined included.
 */
const STATUSES = new Map<unknown, Status>([
  [ProductType.RENT_AND_STAY, ['title_product_type_hotel_rent_and_stay', paid]],
  [ProductType.STAY_ONLY, ['title_product_type_hotel_stay', ({ secondary }) => secondary]],
  [ProductType.RENT_ONLY, ['title_product_type_hotel_rent', waiting]],
  [ProductType.NOT_ALLOW_BOOKING, ['title_product_status_onsite_serve', waiting]],
  [ProductType.INACTIVE, ['title_product_status_no_serve', palette => palette.interface[60]]],
]);

/** How a product is sold, and the colour of that. */
export function getProductStatusData(product: Product, t: Translate, theme: Theme) {
  // A type without an entry, or no product at all, is shown as served.
  const [title, color] = STATUSES.get(product?.type) ?? SERVED;
  return { color: color(theme.color), title: t(title) };
}
