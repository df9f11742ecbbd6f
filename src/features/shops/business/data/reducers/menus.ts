import { original, type PayloadAction } from '@reduxjs/toolkit';
import type { ItemGroup, MenuAnswer, MenuGroupModel, MenuItemModel } from '@/core/network/answers/menus';
import { getSortMenuList, sortMenuByPosition } from '../../functions/menuOrder';
import type { BusinessState } from '../businessReducer';
import { changeEntry, isSameId, putEntry, removeEntry, type OfBusiness, type OfBusinessId } from './lists';

type Menus = Record<string, MenuItemModel>;
type Id = string | null | undefined;

/** After a switch to another business, a late answer of the previous one must not get into its menu. */
const isOfAnotherMenu = ({ menuBusinessId }: BusinessState, businessId: Id) =>
  !!businessId && !!menuBusinessId && businessId !== menuBusinessId;

/** What a group keeps of an item after the whole menu was fetched, and after the item was changed. */
const fetchedEntry = ({ id, is_active, position, status, currency }: MenuItemModel): MenuItemModel => ({
  id,
  is_active,
  position,
  status,
  currency,
});
const placedEntry = ({ id, status, can_take_away }: MenuItemModel, position: MenuItemModel['position']) => ({
  id,
  position,
  status,
  can_take_away,
});

/**
 * Puts items into the groups that their categories name, and takes them out of those that they have left. Each group
 * is written and sorted once, however many items it gets.
 */
function placeItems({ groupMenu }: BusinessState, items: readonly MenuItemModel[], before: Menus) {
  const changed = new Map<string, { group: MenuGroupModel; entries: Map<string, MenuItemModel> }>();
  const open = (id: string, group: MenuGroupModel) => {
    const opened = changed.get(id) ?? { group, entries: new Map(group.menu_items?.map(entry => [entry.id, entry])) };
    changed.set(id, opened);
    return opened;
  };

  for (const item of items) {
    const categories = item.categories ?? [];
    for (const category of categories) {
      const id = category.id ?? '';
      const opened = open(id, groupMenu[id] ?? { ...category, id });
      opened.group = { ...opened.group, name: category.name };
      opened.entries.set(item.id, placedEntry(item, category.position));
    }
    for (const { id } of before[item.id]?.categories ?? []) {
      const group = groupMenu[id ?? ''];
      if (group && !categories.some(category => category.id === id)) open(id ?? '', group).entries.delete(item.id);
    }
  }
  for (const [id, { group, entries }] of changed) {
    groupMenu[id] = { ...group, menu_items: sortMenuByPosition([...entries.values()]) };
  }
}

function placeItem(state: BusinessState, item: MenuItemModel) {
  placeItems(state, [item], state.menu);
  state.menu[item.id] = item;
}

const groupsOf = ({ menu, groupMenu }: BusinessState, itemId: string) =>
  menu[itemId]?.categories?.map(({ id }) => groupMenu[id ?? '']) ?? [];

function switchInGroup(group: MenuGroupModel | undefined, itemId: string, is_active: boolean) {
  changeEntry(group?.menu_items ?? undefined, itemId, { is_active });
}

const withSortedItems = (group: ItemGroup | null | undefined): ItemGroup => ({
  ...group,
  menu_items: getSortMenuList([...(group?.menu_items ?? [])]),
});

/** Keeps the recommended items in line with an item that has changed. */
function updateProposal({ proposal }: BusinessState, businessId: Id, item: MenuItemModel) {
  const recommended = proposal[businessId ?? ''];
  if (!recommended) return;
  recommended.menu_items ??= [];
  if (item.is_proposal) putEntry(recommended.menu_items, item);
  else removeEntry(recommended.menu_items, item.id);
}

export const menus = {
  fetchAllGroupMenuSuccess(
    state: BusinessState,
    { payload: { business_id, response } }: OfBusinessId<{ response: MenuAnswer }>,
  ) {
    const { all, category, utility, proposal } = response;
    state.menu = Object.fromEntries((all ?? []).map(item => [item.id, item]));
    state.groupMenu = Object.fromEntries(
      (category ?? []).map(group => [
        group.id,
        { ...group, menu_items: sortMenuByPosition((group.menu_items ?? []).map(fetchedEntry)) },
      ]),
    );
    state.menuBusinessId = business_id ?? '';
    if (!business_id) return;
    state.utility[business_id] = withSortedItems(utility?.[0]);
    state.proposal[business_id] = withSortedItems(proposal);
  },

  /** All items, without the groups. */
  addMenuListSuccess(
    state: BusinessState,
    { payload: { business_id, response } }: OfBusinessId<{ response: MenuItemModel[] }>,
  ) {
    if (isOfAnotherMenu(state, business_id)) state.groupMenu = {};
    state.menuBusinessId = business_id ?? '';
    state.menu = Object.fromEntries(response.map(item => [item.id, item]));
    placeItems(state, response, {});
  },

  addGroupMenuSuccess(
    state: BusinessState,
    { payload: { business_id, response } }: OfBusinessId<{ response: MenuGroupModel }>,
  ) {
    if (!isOfAnotherMenu(state, business_id)) state.groupMenu[response.id] = response;
  },

  /** The group comes with its whole items. Those that it has lost stay in the menu, without a group. */
  updateGroupMenuSuccess(
    state: BusinessState,
    { payload: { business_id, response } }: OfBusinessId<{ response: MenuGroupModel }>,
  ) {
    if (isOfAnotherMenu(state, business_id)) return;
    const { menu_items, ...reference } = response;
    state.groupMenu[response.id] = response;
    if (!menu_items) return;

    const listed = new Set(menu_items.map(({ id }) => id));
    const wasInGroup = ({ categories }: MenuItemModel) =>
      !categories || categories.some(({ id }) => isSameId(id, response.id));
    for (const item of Object.values(original(state.menu) ?? {})) {
      if (!listed.has(item.id) && wasInGroup(item)) state.menu[item.id] = { ...item, categories: [] };
    }
    for (const item of menu_items) state.menu[item.id] = { ...item, categories: [reference] };
  },

  updateMenuItemSuccess(
    state: BusinessState,
    { payload: { businessId, response } }: OfBusiness<{ response: MenuItemModel }>,
  ) {
    if (!isOfAnotherMenu(state, businessId)) placeItem(state, response);
    updateProposal(state, businessId, response);
  },

  addMenuItemSuccess(
    state: BusinessState,
    { payload: { businessId, response } }: OfBusiness<{ response: MenuItemModel }>,
  ) {
    if (!isOfAnotherMenu(state, businessId)) placeItem(state, response);
    if (response.is_proposal) updateProposal(state, businessId, response);
  },

  /** With a `category_id`, the item only leaves that group. */
  deleteMenuItemSuccess(
    state: BusinessState,
    { payload: { businessId, menu_item_id, category_id } }: OfBusiness<{ menu_item_id: string; category_id?: Id }>,
  ) {
    const groups = category_id ? [state.groupMenu[category_id]] : groupsOf(state, menu_item_id);
    for (const group of groups) removeEntry(group?.menu_items ?? undefined, menu_item_id);
    if (category_id) return;
    delete state.menu[menu_item_id];
    removeEntry(state.proposal[businessId ?? '']?.menu_items ?? undefined, menu_item_id);
  },

  /** With a `category_id`, the item is only switched in that group. */
  changeStatusMenuItemSuccess(
    state: BusinessState,
    { payload }: PayloadAction<{ menu_item_id: string; is_active: boolean; category_id?: Id }>,
  ) {
    const { menu_item_id, is_active, category_id } = payload;
    const item = state.menu[menu_item_id];
    const groups = category_id ? [state.groupMenu[category_id]] : groupsOf(state, menu_item_id);
    for (const group of groups) switchInGroup(group, menu_item_id, is_active);
    if (item && !category_id) item.is_active = is_active;
  },

  changeOrderGroupSuccess(
    { groupMenu }: BusinessState,
    { payload: { groupList } }: PayloadAction<{ groupList: readonly { category_id: string; position: number }[] }>,
  ) {
    for (const { category_id, position } of groupList) Object.assign(groupMenu[category_id] ?? {}, { position });
  },

  deleteGroupMenuSuccess(
    { groupMenu }: BusinessState,
    { payload: { request } }: PayloadAction<{ request: { category_id?: Id } }>,
  ) {
    if (request.category_id) delete groupMenu[request.category_id];
  },

  // --- Utility items ---

  updateMenuUtilitySuccess(
    { utility }: BusinessState,
    { payload: { businessId, response } }: OfBusiness<{ response: MenuItemModel }>,
  ) {
    const group = utility[businessId ?? ''];
    if (group) putEntry((group.menu_items ??= []), { ...response, position: response.categories?.[0]?.position });
  },

  deleteMenuUtilitySuccess(
    { utility }: BusinessState,
    { payload: { businessId, menu_item_id } }: OfBusiness<{ menu_item_id: string }>,
  ) {
    removeEntry(utility[businessId ?? '']?.menu_items ?? undefined, menu_item_id);
  },

  changeStatusMenuUtilitySuccess(
    { utility }: BusinessState,
    { payload: { businessId, menu_item_id, is_active } }: OfBusiness<{ menu_item_id: string; is_active: boolean }>,
  ) {
    switchInGroup(utility[businessId ?? ''] as MenuGroupModel | undefined, menu_item_id, is_active);
  },
};
