import {
  anyRecord,
  code,
  flag,
  id,
  label,
  list,
  listOrNone,
  localTime,
  number,
  openRecord,
  record,
  text,
  type Decoded,
} from '../shapes';

/** What customers get for the cell `tick_index` of a stamp card. */
export const StampRewardModel = openRecord(
  {},
  {
    id,
    tick_index: number,
    reward_name: label,
    /** "gift" or "voucher". */
    reward_type: code,
    avatar: text,
    is_exchanged_reward: flag,
    instruction_use: text,
    /** Of a voucher: "maximum" has an upper limit, "unlimited" has none. */
    discount_amount_type: code,
    discount_percent: number,
    maximum_discount_amount: number,
    currency: code,
  },
);
export type StampRewardModel = Decoded<typeof StampRewardModel>;

/** A loyalty card. With a `uid`, it is that customer's. */
export const StampModel = openRecord(
  { id },
  {
    business_id: code,
    uid: code,
    name: label,
    description: text,
    /** A `StampStatus`. */
    status: code,
    is_active: flag,
    start_date: localTime,
    end_date: localTime,
    /** A `StampThemeType`. */
    theme_type: code,
    dynamic_link: text,
    /** How many cells the card has, and how many of them the customer has collected. */
    max_tick: number,
    current_user_stamp_tick: number,
    rewards: list(StampRewardModel),
    business: openRecord({}, { avatar: text, name: label }),
  },
);
export type StampModel = Decoded<typeof StampModel>;

export const StampsAnswer = record({}, { stamps: listOrNone(StampModel), reward_settings: anyRecord });
export type StampsAnswer = Decoded<typeof StampsAnswer>;
