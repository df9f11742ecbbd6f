/*
 * Builds the request for previewing or paying an order and later prepares it for sending.
 * makePreviewOrderRequest picks from the screens' choices the fields that one action allows and
 * nests them under a field named for that action; orderDataOf finds them there again. Both go
 * through the same table of kinds, so writer and reader agree on the field.
 * normalizePreviewRequest works on a clone of a built request and strips or totals its benefit
 * split.
 */
import type { OrderRequest } from '@/core/network/services/order';
import { cloneObject, removeAllUnDefineFields } from '@/core/utils/objects';
import { getInt, isEmpty } from '@/core/utils/values';
import { PreviewAction, type PaymentMethodType } from '../constants/orderRequests';
import { getTotalPersonBenefit, type BenefitSplit } from './benefits';
import type { OrderRequestLine } from './menuSelection';

/** What the screens choose. A request takes from it what its action needs. */
export interface OrderChoices {
  business_id?: string;
  order_data?: readonly OrderRequestLine[] | null;
  voucher_id?: string;
  /** Points are used unless the customer says no. */
  has_use_points?: boolean;
  has_use_personal_points?: boolean;
  use_points?: number;
  use_personal_points?: number;
  payment_method?: PaymentMethodType;
  parent_payment_method?: PaymentMethodType;
  person_name?: string;
  person_phone?: string;
  channels?: readonly unknown[];
  parent_group_order_id?: string;
  source?: string;
  note?: unknown;
  benefit_data?: BenefitSplit | null;
  need_show_waiting_payment_error?: boolean;
  card_id?: string;
  /** The digest of the payment PIN: as secret as the PIN itself. */
  pincode?: string;
  use_benefit?: boolean;

  estimate_time?: unknown;
  shipping_info?: unknown;
  table_id?: string;
  booking_id?: string;
  arrival_date?: string;
  arrival_time?: string;
  leaving_date?: string;
  leaving_time?: string;
  leaving_at?: string;
  number_of_adults?: number;
  number_of_children?: number;
  booking_type?: string;
  check_in_now?: boolean;
  group_order_id?: string;
  order_id?: string;
}

/**
 * Sent with each known action. A choice that stands neither here nor in the action's own list is
 * silently left out of the request, so a new field of OrderChoices must also be added to one of
 * them.
 */
const COMMON: readonly (keyof OrderChoices)[] = [
  'business_id',
  'order_data',
  'voucher_id',
  'has_use_points',
  'has_use_personal_points',
  'use_points',
  'use_personal_points',
  'payment_method',
  'parent_payment_method',
  'person_name',
  'person_phone',
  'channels',
  'parent_group_order_id',
  'source',
  'note',
  'benefit_data',
  'need_show_waiting_payment_error',
  'card_id',
  'pincode',
  'use_benefit',
];

interface Kind {
  field: string;
  /**
   * Choices sent for this action in addition to COMMON.
   */
  own: readonly (keyof OrderChoices)[];
}

/**
 * Being a Record over PreviewAction, the table has to name each action, or it doesn't compile.
 */
const kinds: Record<PreviewAction, Kind> = {
  TAKE_AWAY: { field: 'take_away_data', own: ['estimate_time'] },
  SHIPPING: { field: 'shipping_data', own: ['shipping_info'] },
  AT_STORE: { field: 'at_store_data', own: ['estimate_time'] },
  BOOKING: {
    field: 'booking_data',
    own: [
      'table_id',
      'arrival_date',
      'arrival_time',
      'leaving_date',
      'leaving_time',
      'leaving_at',
      'number_of_adults',
      'number_of_children',
      'booking_type',
      'check_in_now',
    ],
  },
  STAY: { field: 'stay_data', own: ['table_id', 'booking_id'] },
  ORDER: { field: 'group_order_data', own: ['group_order_id'] },
  BILL: { field: 'bill_data', own: ['group_order_id', 'order_id'] },
  CHECKIN: { field: 'checkin_data', own: ['group_order_id', 'check_in_now'] },
  AT_COUNTER_BENEFIT: { field: 'at_counter_benefit_data', own: [] },
  BENEFIT: { field: 'benefit_data', own: [] },
  GOODS_MALL: { field: 'goods_mall_data', own: ['shipping_info'] },
};

/**
 * Object.hasOwn keeps inherited names such as "toString" from passing as actions. Null, undefined
 * and unknown texts give undefined.
 */
const kindOf = (action: unknown): Kind | undefined =>
  Object.hasOwn(kinds, String(action)) ? kinds[action as PreviewAction] : undefined;

/** The field that holds what belongs to an action. */
export const getOrderDataByAction = (action: unknown): string => kindOf(action)?.field ?? '';

/** What belongs to the request's action. Changing it changes the request. */
export const orderDataOf = (request: OrderRequest): OrderChoices =>
  (request[getOrderDataByAction(request.action)] ?? {}) as OrderChoices;

/**
 * An unknown action gives a request with nothing but the action in it. For STAY with table_id "T1"
 * and an estimate_time, the result holds stay_data with "T1" and both point flags set to true; the
 * estimate_time is dropped because STAY doesn't list it.
 */
export function makePreviewOrderRequest(action: string, choices: OrderChoices): OrderRequest {
  const kind = kindOf(action);
  if (!kind) return { action };
  // The defaults replace only undefined, so a customer's explicit false survives.
  const { order_data, benefit_data, has_use_points = true, has_use_personal_points = true } = choices;
  // An empty list of lines and an empty split become undefined here, so that they are removed
  // below together with the choices that were never made.
  const all: OrderChoices = {
    ...choices,
    order_data: order_data?.length ? order_data : undefined,
    benefit_data: isEmpty(benefit_data) ? undefined : benefit_data,
    has_use_points,
    has_use_personal_points,
  };
  const data = Object.fromEntries([...COMMON, ...kind.own].map(field => [field, all[field]]));
  // Works on data in place; its return value isn't used.
  removeAllUnDefineFields(data);
  return { action, [kind.field]: data };
}

/** Pays a whole group order, or only one order in it. */
export const makePaymentAgainRequest = (groupId: string, orderId: string, isWholeGroup: boolean): OrderRequest =>
  makePreviewOrderRequest(PreviewAction.BILL, isWholeGroup ? { group_order_id: groupId } : { order_id: orderId });

const isNobody = (group?: { count?: unknown } | null) => getInt(group?.count) === 0;

/** Takes out of a preview what only the screen needed. Call it before the order is made. */
export function normalizePreviewRequest<Request extends OrderRequest | undefined>(
  request: Request,
  field: string,
): Request {
  // Without a request or a field the caller gets the same object back, not a clone.
  if (!request || !field) return request;
  // The steps below delete and replace fields in place, so they work on the clone instead of the
  // caller's request.
  const copy = cloneObject(request);
  const data = copy![field] as OrderChoices | undefined;
  if (!data) return copy;
  const split = data.benefit_data;
  // Without a split there is nothing to total, so even a BENEFIT request leaves here with its
  // order lines as they were.
  if (!split || isEmpty(split)) {
    delete data.benefit_data;
    return copy;
  }
  delete split.benefit;
  delete split.total_benefit;
  if (isNobody(split.anonymous)) delete split.anonymous;
  if (isNobody(split.customer)) delete split.customer;
  for (const member of split.members ?? []) {
    delete member.remaining_benefit_amount;
    // Only a strict true keeps the member's money and flag. For other members both are deleted, so
    // the amount entered for them isn't sent.
    if (member.is_static === true) continue;
    delete member.is_static;
    delete member.money;
  }
  const [line, ...others] = data.order_data ?? [];
  // The total is taken after the deletes above, so it is worked out from the split as it will be
  // sent. Only the first line gets it as quantity; further lines keep theirs.
  if (copy!.action === PreviewAction.BENEFIT && line) {
    data.order_data = [{ ...line, quantity: getTotalPersonBenefit(split) }, ...others];
  }
  return copy;
}

/** What is ordered, however it is split into lines. Equal texts mean equal orders. */
export function countDishes(
  lines: readonly { menu_item_id: string; quantity?: number | null }[] | null | undefined,
): string {
  // Lines of one dish are added up and the result is sorted, so neither splitting nor order
  // matters: a×1, b×2, a×3 gives "a×4 b×2", and so does b×2, a×4. A missing quantity counts as 0,
  // but the dish still appears, as "a×0".
  const dishes = new Map<string, number>();
  for (const { menu_item_id, quantity } of lines ?? []) {
    dishes.set(menu_item_id, (dishes.get(menu_item_id) ?? 0) + (quantity ?? 0));
  }
  return [...dishes]
    .map(([dish, count]) => `${dish}×${count}`)
    .sort()
    .join(' ');
}
