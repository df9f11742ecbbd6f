import {
  anything,
  code,
  flag,
  handle,
  id,
  label,
  list,
  listOrNone,
  number,
  openRecord,
  record,
  text,
  time,
  type Decoded,
} from '../shapes';

/** The shop that a person or a chat shows. It counts as set only with `value_data`. */
export const ShoppingMallAdvert = openRecord(
  {},
  {
    /** "LINK" or "TOVIK_BUSINESS". */
    type: code,
    /** The link, or the id of the business. */
    value: handle,
    /** The `BusinessSummary` of a business. What it holds for a link is the server's affair. */
    value_data: anything,
    /** In a list with one advert of each type: the one in force. */
    is_selected: flag,
    /** What 30 days cost, in points. */
    fee: number,
    /** Signs the person in at the shop, so it must never reach a log or a message. */
    tovik_session_dynamic_link: text,
  },
);
export type ShoppingMallAdvert = Decoded<typeof ShoppingMallAdvert>;

const AdvertOwner = openRecord(
  {},
  {
    /** "VISIBLE" or "NOT_VISIBLE". */
    visible_shopping_mall: code,
    /** The end of the period paid for an outside link. */
    visible_shopping_expired_at: time,
    /** Days left of it. */
    visible_shopping_remaining_duration: number,
  },
);
export type AdvertOwner = Decoded<typeof AdvertOwner>;

/** A person's setting has `user`, a chat's has `group`. */
export const ShoppingMallSetting = record(
  {},
  { user: AdvertOwner, group: AdvertOwner, shopping_malls: list(ShoppingMallAdvert) },
);
export type ShoppingMallSetting = Decoded<typeof ShoppingMallSetting>;

/** One of the person's own businesses on the Tovik platform. */
export const BusinessSummary = openRecord({ id }, { name: label, avatar: text, is_available: flag });
export type BusinessSummary = Decoded<typeof BusinessSummary>;

export const BusinessesAnswer = record({ businesses: listOrNone(BusinessSummary) });
export type BusinessesAnswer = Decoded<typeof BusinessesAnswer>;

const OrderedItem = openRecord({}, { name: label, avatar: text, quantity: number, price: number });

export const TovikShopOrder = openRecord(
  {},
  {
    id,
    business: openRecord({}, { name: label, avatar: text }),
    created_at: time,
    order_data: list(OrderedItem),
    status: code,
    amount: number,
  },
);
export type TovikShopOrder = Decoded<typeof TovikShopOrder>;

export const TovikOrdersAnswer = record({ orders: listOrNone(TovikShopOrder) });
export type TovikOrdersAnswer = Decoded<typeof TovikOrdersAnswer>;
