/*
 * Turns the codes of group orders, request notes and price adjustments into the texts and colours
 * that screens show. The maps hold translation keys, not finished texts, and i18n.t runs on each
 * call, so a result fits the language in use at that moment. Codes that a map doesn't know fall
 * back to grey, an empty text, the unpaid status or the customer's own words.
 */
import { formatText } from '@/core/i18n/format';
import i18n from '@/core/i18n/i18n';
import { makeTextHighlight, plainText } from '@/core/utils/markup';
import { CurrencyPrefix, formatPrice } from '@/core/utils/number';
import { AdjustmentType } from '@/features/shops/business/constants/priceAdjustments';
import { GroupOrderStatus, GroupOrderType } from '../constants/groupOrders';
import { RequestOrderKey } from '../constants/orderRequests';

const GREY = '#CBCBCB';

/**
 * The second item of each pair is a translation key. The map's keys are typed as unknown so that a
 * raw value can be looked up without a cast.
 */
const kinds = new Map<unknown, [color: string, name: string]>([
  [GroupOrderType.STAY, ['#0095FF', 'title_admin_chat_kiosk_status_stay']],
  [GroupOrderType.TAKE_AWAY, ['#FAD200', 'title_admin_chat_kiosk_status_take_away']],
  [GroupOrderType.SHIPPING, ['#00A379', 'title_admin_chat_kiosk_status_ship']],
  [GroupOrderType.BOOKING, ['#FB8500', 'title_admin_chat_kiosk_status_pre_order']],
  [GroupOrderType.AT_STORE, ['#00447E', 'title_admin_chat_kiosk_status_at_store']],
  [GroupOrderType.BENEFIT, ['#00447E', 'title_admin_chat_kiosk_status_qr']],
  [GroupOrderType.AT_COUNTER_BENEFIT, ['#00447E', 'title_admin_chat_kiosk_status_menu_order']],
  [GroupOrderType.GOODS_MALL, ['#0A0A0A', 'title_admin_chat_kiosk_status_goods_mall']],
  [GroupOrderType.WAITING_STAY, [GREY, 'title_admin_chat_kiosk_status_waiting_stay']],
]);

/**
 * An unlisted type gets the same grey as WAITING_STAY, so the colour alone doesn't tell the two
 * apart.
 */
export const getGroupOrderTypeColor = (type: unknown): string => kinds.get(type)?.[0] ?? GREY;
export function getGroupOrderTypeDisplay(type: unknown): string {
  // An unknown type ends as an empty text and never reaches i18n.t.
  const name = kinds.get(type)?.[1];
  return name ? i18n.t(name) : '';
}

const PAYED = 'title_client_address_shipping_status_payed';
const NOT_PAYED = 'title_client_address_shipping_status_unpay';

/**
 * A status without an entry here reads as not paid, so a new status that means something else
 * needs its own line.
 */
const statusTexts = new Map<unknown, string>([
  [GroupOrderStatus.DONE, PAYED],
  [GroupOrderStatus.REJECTED_CANCEL, PAYED],
  [GroupOrderStatus.DELIVERED, 'title_client_address_shipping_status_taken'],
  [GroupOrderStatus.CANCELLED, 'title_client_address_shipping_status_canceled'],
  [GroupOrderStatus.PENDING_CANCEL, 'title_client_address_shipping_status_request_cancel'],
]);

/**
 * isUnpaid matters for REJECTED_CANCEL alone, which otherwise reads as paid. DONE with isUnpaid
 * set still reads as paid.
 */
export const getKioskStatusName = (status: unknown, isUnpaid = false): string =>
  i18n.t(status === GroupOrderStatus.REJECTED_CANCEL && isUnpaid ? NOT_PAYED : (statusTexts.get(status) ?? NOT_PAYED));

const noteTexts = new Map<unknown, string>([
  [RequestOrderKey.NOTE_1, 'title_client_booking_request_note_1'],
  [RequestOrderKey.NOTE_2, 'title_client_booking_request_note_2'],
  [RequestOrderKey.NOTE_3, 'title_client_booking_request_note_3'],
  [RequestOrderKey.AT_STORE_NOTE_1, 'title_client_at_store_request_note_1'],
  [RequestOrderKey.AT_STORE_NOTE_2, 'title_client_at_store_request_note_2'],
]);

/** One of the given requests, or the customer's own words. */
export function getRequestNoteDisplay(key: unknown, ownWords: string): string {
  // OTHER has no entry in the map, so for it, as for a missing key, the customer's own words are
  // shown.
  const text = noteTexts.get(key);
  return text ? i18n.t(text) : ownWords;
}

/** What a customer asks for with an order or a booking. Without a key, nothing. */
export interface RequestNote {
  key?: RequestOrderKey;
  /** The customer's own words. */
  content?: string;
}

/** The requests that a customer can choose from. */
export const getRequestData = () => [
  { reason: RequestOrderKey.NOTE_3, title: getRequestNoteDisplay(RequestOrderKey.NOTE_3, '') },
  { reason: RequestOrderKey.OTHER, title: i18n.t('title_client_booking_request_other') },
];

/** Why an order at the shop is cancelled. */
export const getReasonCancelAtStoreList = () => [
  ...[RequestOrderKey.AT_STORE_NOTE_1, RequestOrderKey.AT_STORE_NOTE_2].map(key => ({
    key,
    title: getRequestNoteDisplay(key, ''),
  })),
  { key: RequestOrderKey.OTHER, title: i18n.t('title_reason_cancel_bill_other') },
];

interface AdjustedProduct {
  price_adjustment?: { price_adjustment?: number | null; adjustment_type?: string | null } | null;
}

/** What a product costs more, or less, on a holiday. */
export function getHolidayPayPrice(product: AdjustedProduct | null | undefined, currency?: string): string {
  // A missing product or adjustment leaves both values undefined; formatPrice then gets undefined
  // with the plus prefix.
  const { price_adjustment, adjustment_type } = product?.price_adjustment ?? {};
  // The prefix comes from the type, not from the amount: 500 with FIX_DECREASE is formatted with
  // the minus prefix, and 500 with another type, or none, with the plus prefix.
  const isLess = adjustment_type === AdjustmentType.FIX_DECREASE;
  return formatPrice(price_adjustment, currency, isLess ? CurrencyPrefix.MINUS : CurrencyPrefix.PLUS);
}

/** A table's tablet has no person's name. */
export const getMyActorAnonymousName = (isTablet: boolean, name: string) =>
  isTablet ? formatText(i18n.t('title_tablet_name'), name) : '';

export function getActorDisplayName(isTablet: boolean, name: string, otherwise: string): string {
  const tablet = getMyActorAnonymousName(isTablet, name);
  // plainText has to run before the highlight is added; the other way round it would be given the
  // markup as well. On a device that isn't a tablet the name is empty, and `otherwise` is returned
  // untouched.
  return tablet ? makeTextHighlight(plainText(tablet)) : otherwise;
}
