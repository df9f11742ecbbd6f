import {
  code,
  flag,
  id,
  label,
  list,
  listOrMessage,
  listOrNone,
  number,
  openRecord,
  orElse,
  record,
  text,
  time,
  type Decoded,
} from '../shapes';
import { StickerRecord } from './map';
import { UserRecord } from './profiles';

const PointWallet = record({}, { total_token: number });

/** An entry of the point history. `action` is "ADD", "SPEND" or "DEPOSIT". */
export const PointTransaction = record(
  { id },
  {
    action: code,
    transaction_type: code,
    token_amount: number,
    /** The balance after this transaction. */
    remaining_token_balance: number,
    created_at: time,
    display_code: code,
    /** Who made a deposit, and what they paid with. */
    actor: UserRecord,
    content: openRecord(
      {},
      { payment_method: record({}, { name: label, icon: text }), amount: number, currency: code },
    ),
  },
);
export type PointTransaction = Decoded<typeof PointTransaction>;

export const PointWalletAnswer = record({ transactions: listOrNone(PointTransaction) }, { wallet: PointWallet });
export type PointWalletAnswer = Decoded<typeof PointWalletAnswer>;

/** Points that can be bought at once. `product_id` names them in the phone's purchase store. */
export const PointPack = record({}, { amount: number, token: number, product_id: code });
export type PointPack = Decoded<typeof PointPack>;

/** A way to send announcements to customers, with its fee in points. */
export const AnnouncementChannel = record(
  { type: code },
  { icon: text, name: label, description: label, fee: number, is_active: flag },
);
export type AnnouncementChannel = Decoded<typeof AnnouncementChannel>;
export const AnnouncementChannelListAnswer = listOrMessage(AnnouncementChannel);

export const PointDepositPreview = record(
  { deposit_info: record({ deposit_list: listOrNone(PointPack) }, { currency: code }) },
  { wallet: PointWallet, noti_channel_info: list(AnnouncementChannel) },
);
export type PointDepositPreview = Decoded<typeof PointDepositPreview>;

/** How many the person holds of a tag. */
export const HeldSticker = record({ sticker: StickerRecord }, { id, quantity: number });
export type HeldSticker = Decoded<typeof HeldSticker>;

/** An entry of the history of tags. `data` has the post that used them. */
export const StickerTransaction = record(
  { id },
  {
    created_at: time,
    action: code,
    quantity: number,
    sticker: StickerRecord,
    data: openRecord({}, { post: openRecord({}, { images: list(openRecord({}, { url: text })) }) }),
  },
);
export type StickerTransaction = Decoded<typeof StickerTransaction>;

export const StickerHistoryAnswer = record({
  user_stickers: listOrNone(HeldSticker),
  items: listOrNone(StickerTransaction),
  total: orElse(number, 0),
});
export type StickerHistoryAnswer = Decoded<typeof StickerHistoryAnswer>;

export const StickerReceiptCode = record({ verify_code: code });
export type StickerReceiptCode = Decoded<typeof StickerReceiptCode>;

export const StickerReceipt = record({}, { history: StickerTransaction, user_sticker: HeldSticker });
export type StickerReceipt = Decoded<typeof StickerReceipt>;

export const BusinessWalletAnswer = record({}, { point: number });
export type BusinessWalletAnswer = Decoded<typeof BusinessWalletAnswer>;

/** `payment_data` is the source of the payment page that follows. */
export const BusinessDepositAnswer = openRecord({}, { payment_data: text });
export type BusinessDepositAnswer = Decoded<typeof BusinessDepositAnswer>;
