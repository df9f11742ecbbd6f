import { code, flag, openRecord, orMessage, record, type Decoded } from '../shapes';
import { BusinessModel } from './business';
import { MenuItemModel } from './menus';

/** What a shop's printed QR code stands for. */
export const ShopCode = record(
  {},
  {
    /** A `DynamicLinkChildType`. */
    type: code,
    /** A table, a business, or a menu item with the business that sells it. */
    data: openRecord(
      {},
      {
        id: code,
        business_id: code,
        business: BusinessModel,
        menu_item: MenuItemModel,
        user_benefit_setting: openRecord({}, { preview_for_use_benefit_at_the_counter: flag }),
      },
    ),
  },
);
export type ShopCode = Decoded<typeof ShopCode>;

export const ShopCodeAnswer = orMessage(ShopCode);
