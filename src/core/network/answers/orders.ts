import {
  anyRecord,
  code,
  dictionary,
  flag,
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
import { BusinessModel } from './business';

/** One or more of a menu item. `price` is for all of them, options included. */
export const OrderLine = openRecord(
  { menu_item_id: id },
  {
    name: label,
    avatar: text,
    quantity: number,
    price: number,
    selected_options: list(openRecord({}, { option_id: code, name: label, quantity: number, price: number })),
  },
);
export type OrderLine = Decoded<typeof OrderLine>;

/** A visit, a delivery or a pre-order, with all that is ordered in it. */
export const GroupOrder = openRecord(
  { id },
  {
    /** A `GroupOrderType`. */
    type: code,
    /** A `GroupOrderStatus`. */
    status: code,
    /** Whether this person serves it, rather than being served. */
    is_staff: flag,
    last_seen: number,
    /** A `CallingGroupOrderType`: who is being called. */
    calling: code,
    /** A `RequestPaymentMethod`. */
    request_payment_method: code,
    date_sort: time,
    updated_at: time,
    currency: code,
    business: BusinessModel,
    table_data: openRecord({}, { id: code, name: label }),
  },
);
export type GroupOrder = Decoded<typeof GroupOrder>;

const orderFields = {
  group_order_id: id,
  /** An `OrderType`. */
  type: code,
  /** An `OrderStatus`. */
  status: code,
  created_at: time,
  /** What is to be paid, and what it would be without discounts. */
  amount: number,
  total_price: number,
  currency: code,
  can_cancel: flag,
  order_data: list(OrderLine),
  payment_method: openRecord({}, { type: code }),
  business: BusinessModel,
  /** `action_from` is an `ActionFromType`. */
  creator: openRecord({}, { id: code, action_from: code }),
};

/** One order within a group order. */
export const OrderRecord = openRecord(
  { id },
  /** The earlier order that this one changes. */
  { ...orderFields, group_order: GroupOrder, ref_order: openRecord({ id }, orderFields) },
);
export type OrderRecord = Decoded<typeof OrderRecord>;

export const OrdersAnswer = record({ orders: listOrNone(OrderRecord) });
export type OrdersAnswer = Decoded<typeof OrdersAnswer>;

export const OrderPreview = openRecord(
  {},
  {
    /** The customer must look at it before ordering. */
    need_preview: flag,
    total_dish: number,
    total_price_for_benefit: number,
    order_data: list(OrderLine),
  },
);
export type OrderPreview = Decoded<typeof OrderPreview>;
export const OrderPreviewAnswer = record({ preview_data: OrderPreview });
export type OrderPreviewAnswer = Decoded<typeof OrderPreviewAnswer>;

export const OrderCreatedAnswer = openRecord(
  {},
  {
    /** A page on which the customer pays. */
    payment_html: text,
    /** For a payment at a card terminal. */
    order_key: text,
    order: OrderRecord,
    group_order: GroupOrder,
  },
);
export type OrderCreatedAnswer = Decoded<typeof OrderCreatedAnswer>;

export const Printer = openRecord(
  {},
  {
    ip_address: text,
    bluetooth_mac_address: text,
    /** 58 or 80 millimetres. */
    paper_size: number,
    /** "LAN" or "BLUETOOTH". */
    connection_method: code,
    auto_print_number_of_copy: number,
  },
);
export type Printer = Decoded<typeof Printer>;

const Pictures = list(record({ image: text }));

/** The printers to use, and the pictures to print, in Base64, for each width of paper. */
export const PrintJob = record({}, { printers: list(Printer), images: dictionary(Pictures) });
export type PrintJob = Decoded<typeof PrintJob>;

export const GroupOrderPush = record({}, { group_order: GroupOrder, remove_order_id: code, action: code });
export const OrderPush = record({}, { order: OrderRecord, action: code });
const PrintPush = record({ business_id: id }, { order_ids: listOrNone(id), group_order_ids: listOrNone(id) });
/** Something has happened in the waiting queue of a business. */
export const QueuePush = record(
  { action: code },
  { data: openRecord({}, { id: code, business: openRecord({}, { id: code }) }) },
);

/** What the server pushes to shops and their customers, by the event's name. */
export const orderPushes = {
  KioskGroupOrder: GroupOrderPush,
  KioskOrderInGroup: OrderPush,
  AutoCompleteKitchenOrder: record({ business_id: id }),
  UpdateBusinessBadge: record({ data: record({ business_id: id }, { kitchen_badge: anyRecord }) }),
  HandleAutoPrintKitchen: PrintPush,
  HandleAutoPrintKitchenAtStartWorkingTime: PrintPush,
  HandleAutoPrintBill: PrintPush,
  CustomerQueue: QueuePush,
};
export type OrderPushes = { [Event in keyof typeof orderPushes]: Decoded<(typeof orderPushes)[Event]> };
