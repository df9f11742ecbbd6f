/*
 * Keeps a shop's menu: items, groups and options are shop records, and a table of places says
 * which item lies in which group, at what position and whether it is switched on there. Changes
 * check that the records belong to the shop, rewrite the places and then build the answer from
 * what is stored. An item refers to its options by id and is joined with them on reading, so a
 * changed option shows in every item that uses it. Owners see the whole menu, customers only what
 * is switched on.
 */
import { randomUUID } from 'node:crypto';
import type { MenuAnswer, MenuGroupModel, MenuItemModel, MenuOptionModel } from '@/core/network/answers/menus';
import { RoleType } from '@/features/shops/business/constants/roles';
import { forMembers, forVisitors, type Call, type Routes } from '../../kernel/calls';
import type { Database } from '../../kernel/database';
import {
  flag,
  isRecord,
  listOf,
  number,
  optionalNumber,
  optionalText,
  records,
  text,
  type Body,
} from '../../kernel/reading';
import { badRequest, notFound } from '../../kernel/refusal';
import { publicShop } from './profiles';
import {
  addRecord,
  amount,
  changeRecord,
  findRecord,
  readFields,
  readPart,
  recordsOf,
  removeRecord,
  requireOwnRecord,
  requireRecord,
  requireShop,
  requireStaff,
  webLink,
  type Readers,
  type ShopRecord,
} from './store';

/** An item's place in a group. */
interface Place {
  item_id: string;
  group_id: string;
  /**
   * The order within this group. Equal positions are allowed and fall back to the order of
   * insertion.
   */
  position: number;
  /** An item can be switched off in one group only. */
  is_active: number;
}

/**
 * Accepts a bare id or an object: `'a'`, `{ id: 'a' }` and `{ option_id: 'a' }` all give `'a'`. If
 * an object has both, `id` wins.
 */
const entryId = (entry: unknown) => text(isRecord(entry) ? (entry.id ?? entry.option_id) : entry);

const itemReaders: Readers = {
  name: value => text(value, 160),
  price: amount,
  take_away_discount: amount,
  remaining_quantity: amount,
  is_active: flag,
  is_proposal: flag,
  can_take_away: flag,
  dynamic_link: webLink,
  // Only the ids are stored, even if whole options are sent; `menuItemRecord` looks them up again.
  options: value => listOf(value, entryId),
};

const optionReaders: Readers = {
  name: value => text(value, 60),
  is_required: flag,
  total_options: amount,
  // The choices of an option are no records of their own. They lie inside it, each with a name and
  // a price.
  items: value => records(value, 100).map(item => readPart(item, { name: entry => text(entry, 160), price: amount })),
};

const groupReaders: Readers = { name: value => text(value, 160), is_active: flag };

/**
 * The order of the spread matters: the stored fields replace the default of 1, but never the id.
 */
const optionRecord = ({ id, fields }: ShopRecord): MenuOptionModel => ({ total_options: 1, ...fields, id });

/**
 * The column name goes into the SQL as text, which is why its type allows just these two names.
 * The id is bound.
 */
const placesOf = (db: Database, column: 'item_id' | 'group_id', id: string) =>
  db.all<Place>(`SELECT * FROM menu_places WHERE ${column} = ? ORDER BY position, rowid`, id);

/** An item with its options, in the form that orders are worked out from too. */
export function menuItemRecord(db: Database, { id, shop_id, fields }: ShopRecord): MenuItemModel {
  // A place whose group no longer exists is left out. The places come sorted, so the first one has
  // the lowest position and gives the item its own.
  const categories = placesOf(db, 'item_id', id).flatMap(({ group_id, position }) => {
    const group = findRecord(db, 'menu_group', group_id);
    return group ? [{ id: group_id, name: String(group.fields.name ?? ''), position }] : [];
  });
  // Defaults come first, then the stored fields, then what is worked out here. A stored
  // `remaining_quantity` of 5 replaces the 100, but a stored `options` list of ids is always
  // replaced by the full options. Ids of removed options are skipped.
  return {
    status: 'AVAILABLE',
    remaining_quantity: 100,
    is_active: true,
    can_take_away: true,
    currency: publicShop(requireShop(db, shop_id)).currency,
    ...fields,
    id,
    position: categories[0]?.position ?? 0,
    categories,
    options: listOf(fields.options, option => findRecord(db, 'menu_option', String(option)) ?? [])
      .flat()
      .map(optionRecord),
  };
}

function groupRecord(
  db: Database,
  group: ShopRecord,
  isShown: (item: MenuItemModel) => boolean = () => true,
): MenuGroupModel {
  const menu_items = placesOf(db, 'group_id', group.id).flatMap(({ item_id, position, is_active }) => {
    const record = findRecord(db, 'menu_item', item_id);
    if (!record) return [];
    const item = menuItemRecord(db, record);
    // Inside a group the place decides the position, and the item is active only if both it and
    // its place are switched on.
    return [{ ...item, position, is_active: item.is_active !== false && is_active === 1 }];
  });
  return {
    is_active: true,
    type: 'NORMAL',
    ...group.fields,
    id: group.id,
    position: group.position,
    menu_items: menu_items.filter(isShown),
  };
}

/**
 * Only a stored true counts, so ordinary groups need no such field.
 */
const isUtility = ({ fields }: ShopRecord) => fields.is_utility === true;

/** Free things, such as cutlery, lie in a group of their own, which is made when it is first needed. */
const utilityGroup = (db: Database, shopId: string): ShopRecord =>
  recordsOf(db, 'menu_group', shopId).find(isUtility) ??
  addRecord(db, 'menu_group', shopId, { name: 'Utilities', is_utility: true });

/** Puts an item into the groups that a request names, in whichever form it does. Without any, it stays where it is. */
function placeItem(db: Database, item: ShopRecord, body: Body): void {
  // A list of categories, a list of ids or a single id. None of them means "leave the places
  // alone", which is not the same as an empty list, which takes the item out of every group.
  const sent = body.categories ?? body.category_ids ?? (body.category_id ? [body.category_id] : undefined);
  // Being a utility outweighs any categories that are sent along.
  const groups = flag(body.is_utility) ? [{ id: utilityGroup(db, item.shop_id).id }] : sent;
  if (groups === undefined) return;
  const wanted = listOf(groups, entry => ({
    group: requireRecord(db, 'menu_group', entryId(entry)),
    position: isRecord(entry) ? optionalNumber(entry.position) : undefined,
  }));
  // Every group is found and checked before anything is deleted, so a refused request leaves the
  // item's places as they were.
  if (wanted.some(({ group }) => group.shop_id !== item.shop_id)) throw badRequest();
  // Read before the deletion, as the old position and switch would be lost otherwise.
  const known = placesOf(db, 'item_id', item.id);
  db.run('DELETE FROM menu_places WHERE item_id = ?', item.id);
  for (const { group, position } of wanted) {
    const old = known.find(({ group_id }) => group_id === group.id);
    const last = placesOf(db, 'group_id', group.id).at(-1)?.position ?? -1;
    // A sent position wins, then the one it had in this group, then the end. After positions 0, 1
    // and 2 a new item gets 3, and in an empty group -1 + 1 gives 0.
    const place = { item_id: item.id, group_id: group.id, position: position ?? old?.position ?? last + 1 };
    db.put('menu_places', { ...place, is_active: old?.is_active ?? 1 }, 'item_id, group_id');
  }
}

/** The group's items are those of the list, in its order. Without a list, they stay. */
function fillGroup(db: Database, group: ShopRecord, value: unknown): void {
  // An empty list is a list as well, and empties the group.
  if (!Array.isArray(value)) return;
  // Remembers which items were switched off here, so that reordering a group does not switch them
  // on again.
  const known = placesOf(db, 'group_id', group.id);
  const items = value.map((entry, index) => {
    const item = requireRecord(db, 'menu_item', isRecord(entry) ? (entry.menu_item_id ?? entry.id) : entry);
    // Thrown while the list is being read, before the group is emptied, so one foreign item leaves
    // the whole group unchanged.
    if (item.shop_id !== group.shop_id) throw badRequest();
    return {
      item_id: item.id,
      position: (isRecord(entry) ? optionalNumber(entry.position) : undefined) ?? index,
      is_active: known.find(({ item_id }) => item_id === item.id)?.is_active ?? 1,
    };
  });
  // Clears this group only; the items keep their places in others.
  db.run('DELETE FROM menu_places WHERE group_id = ?', group.id);
  for (const item of items) db.put('menu_places', { ...item, group_id: group.id }, 'item_id, group_id');
}

/** With a group, the item is only switched there. */
function switchItem(call: Call, item: ShopRecord, isActive: boolean, groupId = ''): ShopRecord {
  // An empty group id makes the condition true for all of the item's places; otherwise just one
  // place matches.
  const [is_active, where] = [isActive ? 1 : 0, "item_id = ? AND (? = '' OR group_id = ?)"];
  call.db.update('menu_places', { is_active }, where, item.id, groupId, groupId);
  // Without a group the item's own field changes along with all its places. Switching it back on
  // therefore also switches on places that had been turned off one by one.
  return groupId ? item : changeRecord(call.db, item, { is_active: isActive });
}

/** What the owner's menu screen shows at once. */
function wholeMenu(body: Body, { db, ...call }: Call): MenuAnswer {
  const { id } = requireStaff({ db, ...call }, body.business_id);
  const groups = recordsOf(db, 'menu_group', id);
  const utilities = groups.filter(isUtility).map(group => groupRecord(db, group));
  // Items of a utility group are kept out of `all`, and so out of the proposals too, which are
  // picked from `all`.
  const utilityIds = new Set(utilities.flatMap(({ menu_items }) => menu_items?.map(item => item.id) ?? []));
  const all = recordsOf(db, 'menu_item', id)
    .filter(item => !utilityIds.has(item.id))
    .map(item => menuItemRecord(db, item));
  return {
    all,
    category: groups.filter(group => !isUtility(group)).map(group => groupRecord(db, group)),
    utility: utilities,
    proposal: { menu_items: all.filter(({ is_proposal }) => is_proposal) },
  };
}

/**
 * Only an explicit false takes an item off sale.
 */
const isOnSale = ({ is_active }: MenuItemModel) => is_active !== false;

/** The menu as a customer sees it: what is switched off is missing. */
export function menuForCustomers({ db }: Pick<Call, 'db'>, shopId: string) {
  // Groups that are switched off vanish with their items, but a group whose items are all off
  // stays, with an empty list. Utility groups are included.
  const groups = recordsOf(db, 'menu_group', shopId)
    .filter(({ fields }) => fields.is_active !== false)
    .map(group => groupRecord(db, group, isOnSale));
  return { category_data: groups };
}

const itemRoutes: Routes = {
  'owner/menu/item/category': forMembers(wholeMenu),
  'owner/menu/item/list': forMembers((body, call) =>
    recordsOf(call.db, 'menu_item', requireStaff(call, body.business_id).id).map(item => menuItemRecord(call.db, item)),
  ),
  'owner/menu/item/create': forMembers((body, call) => {
    const shop = requireStaff(call, body.business_id, RoleType.ADMIN);
    // Called for its check alone: the result is dropped, and the fields are read on the next line.
    text(body.name, 160);
    const fields = readFields(body, itemReaders, 'categories', 'category_ids', 'category_id');
    const item = addRecord(call.db, 'menu_item', shop.id, fields);
    // The item must be stored first, since its places need its id. The answer is built afterwards
    // so that it contains the new categories.
    placeItem(call.db, item, body);
    return menuItemRecord(call.db, item);
  }),
  'owner/menu/item/update': forMembers((body, call) => {
    const item = requireOwnRecord(call, 'menu_item', body.menu_item_id);
    const fields = readFields(body, itemReaders, 'menu_item_id', 'categories', 'category_ids', 'category_id');
    placeItem(call.db, item, body);
    // Comes after `placeItem`, so that the switch also reaches the places just made, which start
    // as switched on.
    if (fields.is_active !== undefined) switchItem(call, item, flag(fields.is_active));
    return menuItemRecord(call.db, changeRecord(call.db, item, fields));
  }),
  'owner/menu/item/detail': forMembers((body, call) =>
    menuItemRecord(call.db, requireOwnRecord(call, 'menu_item', body.menu_item_id, RoleType.STAFF)),
  ),
  'owner/menu/item/change-status': forMembers((body, call) => {
    const item = requireOwnRecord(call, 'menu_item', body.menu_item_id, RoleType.STAFF);
    // Left out, it is undefined, and `switchItem` then uses its empty default and switches the
    // item everywhere.
    const group = optionalText(body.category_id);
    return menuItemRecord(call.db, switchItem(call, item, flag(body.is_active), group));
  }),
  // With a group, the item only leaves that one.
  'owner/menu/item/delete': forMembers((body, call) => {
    const item = requireOwnRecord(call, 'menu_item', body.menu_item_id);
    const group = optionalText(body.category_id);
    if (group) call.db.run('DELETE FROM menu_places WHERE item_id = ? AND group_id = ?', item.id, group);
    else {
      // The places have no reference to the item, so they must be deleted by hand.
      call.db.run('DELETE FROM menu_places WHERE item_id = ?', item.id);
      removeRecord(call.db, item);
    }
    return { id: item.id };
  }),
  'owner/menu/avatar-list': forMembers(() => ({
    avatars: ['soup.svg', 'latte.svg', 'cake.svg', 'market.svg'].map(url => ({ id: url, url })),
  })),
};

/** Without its items. */
const groupHead = ({ id, position, fields }: ShopRecord): MenuGroupModel => ({
  is_active: true,
  ...fields,
  id,
  position,
});

const groupRoutes: Routes = {
  'owner/menu/category/list': forMembers((body, call) =>
    recordsOf(call.db, 'menu_group', requireStaff(call, body.business_id).id)
      .filter(group => !isUtility(group))
      .map(groupHead),
  ),
  'owner/menu/category/create': forMembers((body, call) => {
    const shop = requireStaff(call, body.business_id, RoleType.ADMIN);
    text(body.name, 160);
    const group = addRecord(call.db, 'menu_group', shop.id, readFields(body, groupReaders, 'menu_items', 'is_utility'));
    // Needs the id of the stored group. If no list is sent, the new group simply starts empty.
    fillGroup(call.db, group, body.menu_items);
    return groupRecord(call.db, group);
  }),
  'owner/menu/category/update': forMembers((body, call) => {
    const group = requireOwnRecord(call, 'menu_group', body.category_id);
    fillGroup(call.db, group, body.menu_items);
    const fields = readFields(body, groupReaders, 'category_id', 'menu_items', 'is_utility');
    return groupRecord(call.db, changeRecord(call.db, group, fields));
  }),
  'owner/menu/category/detail': forMembers((body, call) =>
    groupRecord(call.db, requireOwnRecord(call, 'menu_group', body.category_id, RoleType.STAFF)),
  ),
  'owner/menu/category/change-order': forMembers((body, call) => {
    // All groups are checked before the first position is written, so a group the caller may not
    // change stops the whole request.
    const categories = records(body.categories).map(entry => ({
      category_id: requireOwnRecord(call, 'menu_group', entry.category_id).id,
      position: number(entry.position),
    }));
    for (const { category_id, position } of categories) {
      // The position is a column of the record and not one of its fields, hence the direct update.
      call.db.update('shop_records', { position }, 'id = ?', category_id);
    }
    return { categories };
  }),
  'owner/menu/category/delete': forMembers((body, call) => {
    const group = requireOwnRecord(call, 'menu_group', body.category_id);
    // Only the places go; the items remain in the menu and in their other groups.
    call.db.run('DELETE FROM menu_places WHERE group_id = ?', group.id);
    removeRecord(call.db, group);
    return { id: group.id };
  }),
};

const optionRoutes: Routes = {
  'owner/menu/option/list': forMembers((body, call) =>
    recordsOf(call.db, 'menu_option', requireStaff(call, body.business_id).id).map(optionRecord),
  ),
  'owner/menu/option/create': forMembers((body, call) => {
    const shop = requireStaff(call, body.business_id, RoleType.ADMIN);
    text(body.name, 60);
    return optionRecord(addRecord(call.db, 'menu_option', shop.id, readFields(body, optionReaders)));
  }),
  'owner/menu/option/update': forMembers((body, call) => {
    const option = requireOwnRecord(call, 'menu_option', body.option_id);
    return optionRecord(changeRecord(call.db, option, readFields(body, optionReaders, 'option_id')));
  }),
  'owner/menu/option/duplicate': forMembers((body, call) => {
    // Takes several ids or a single one, and answers with a list either way.
    const wanted = Array.isArray(body.option_ids) ? body.option_ids : [body.option_id];
    return wanted.map(id => {
      const { shop_id, fields } = requireOwnRecord(call, 'menu_option', id);
      // The copied choices get ids of their own, so that a choice of the copy cannot be confused
      // with one of the original.
      const items = listOf(fields.items, item => ({ ...(item as Body), id: randomUUID() }));
      return optionRecord(addRecord(call.db, 'menu_option', shop_id, { ...fields, items }));
    });
  }),
  'owner/menu/option/delete': forMembers((body, call) => {
    const option = requireOwnRecord(call, 'menu_option', body.option_id);
    // Items may still hold this id. Nothing has to be changed in them, as an option that is not
    // found is skipped on reading.
    removeRecord(call.db, option);
    return { id: option.id };
  }),
};

export const menuRoutes: Routes = {
  ...itemRoutes,
  ...groupRoutes,
  ...optionRoutes,
  'client/menu/list': forVisitors((body, call) => menuForCustomers(call, requireShop(call.db, body.business_id).id)),
  'client/menu/item/detail': forVisitors((body, call) => {
    const item = menuItemRecord(call.db, requireRecord(call.db, 'menu_item', body.menu_item_id));
    // A switched-off item is answered like a missing one. Only its own switch counts here: being
    // off in a single group does not hide it.
    if (item.is_active === false) throw notFound();
    return item;
  }),
};

/**
 * The key lets an item stand in a group only once, and the index serves reading a group in its
 * order. Without references to items or groups, the routes that delete either must clear the
 * places themselves.
 */
export const menuTables = `
CREATE TABLE IF NOT EXISTS menu_places (
  item_id TEXT NOT NULL,
  group_id TEXT NOT NULL,
  position INTEGER NOT NULL,
  is_active INTEGER NOT NULL DEFAULT 1,
  PRIMARY KEY (item_id, group_id)
);
CREATE INDEX IF NOT EXISTS menu_places_by_group ON menu_places (group_id, position);
`;
