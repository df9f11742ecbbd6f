import { code, flag, id, label, list, listOrNone, number, openRecord, record, text, type Decoded } from '../shapes';
import { UploadedFile } from './files';

/** A question to the customer about an item, such as its size, with the answers to choose from. */
export const MenuOptionModel = openRecord(
  { id },
  {
    name: label,
    avatar: text,
    is_required: flag,
    /** How many choices belong to one ordered item. */
    total_options: number,
    items: list(openRecord({}, { id, name: label, price: number, currency: code, avatar: text, is_available: flag })),
  },
);
export type MenuOptionModel = Decoded<typeof MenuOptionModel>;

export const MenuOptionsAnswer = listOrNone(MenuOptionModel);

/** A group that an item belongs to, with the item's place in it. */
const ItemCategory = openRecord({}, { id: code, name: label, position: number });
export type ItemCategory = Decoded<typeof ItemCategory>;

export const MenuItemModel = openRecord(
  { id },
  {
    name: label,
    description: text,
    price: number,
    currency: code,
    /** A `MenuStatus`. */
    status: code,
    remaining_quantity: number,
    is_active: flag,
    position: number,
    categories: list(ItemCategory),
    avatar: text,
    images: list(UploadedFile),
    /** Shown in place of `avatar`. */
    advertise_avatar: text,
    use_advertise_product_images: flag,
    advertise_product: openRecord({}, { images: list(UploadedFile) }),
    can_take_away: flag,
    /** What a take-away order costs less. */
    take_away_discount: number,
    is_served_by_time: flag,
    start_time: text,
    end_time: text,
    is_proposal: flag,
    is_best_seller: flag,
    options: list(MenuOptionModel),
  },
);
export type MenuItemModel = Decoded<typeof MenuItemModel>;

export const MenuItemsAnswer = listOrNone(MenuItemModel);

export const MenuGroupModel = openRecord(
  { id },
  {
    name: label,
    is_active: flag,
    position: number,
    /** A `MenuItemType`. */
    type: code,
    /** What guests get for free. */
    is_utility: flag,
    menu_items: list(MenuItemModel),
  },
);
export type MenuGroupModel = Decoded<typeof MenuGroupModel>;

/** The menu of a business, as its customers get it. */
export const CustomerMenuAnswer = record({}, { category_data: list(MenuGroupModel) });
export type CustomerMenuAnswer = Decoded<typeof CustomerMenuAnswer>;

/** A group without an id: the utility items, or those that the business recommends. */
const ItemGroup = openRecord({}, { id: code, name: label, menu_items: list(MenuItemModel) });
export type ItemGroup = Decoded<typeof ItemGroup>;

/** The whole menu of a business. */
export const MenuAnswer = record(
  {},
  { all: list(MenuItemModel), category: list(MenuGroupModel), utility: list(ItemGroup), proposal: ItemGroup },
);
export type MenuAnswer = Decoded<typeof MenuAnswer>;
