import { createSelector, createSlice, original, type PayloadAction } from '@reduxjs/toolkit';
import type { GroupOrder, OrderRecord } from '@/core/network/answers/orders';
import { isPersonLeaving } from '@/core/store/personalData';
import { useAppSelector } from '@/core/store/store';
import { getMilliseconds } from '@/core/utils/dates';
import { loginSuccess } from '@/features/account/data/authSlice';
import {
  isKeyOfMenu,
  makeEntry,
  makeOptionItemIpCompare,
  updateMenuSelectionRecursively,
  type Cart,
  type ChosenOption,
  type OrderedMenu,
} from '../functions/menuSelection';

/** The menu of a business, as its customers get it. */
export interface MenuGroupData {
  category_data?: readonly { is_utility?: boolean | null; menu_items?: readonly OrderedMenu[] | null }[] | null;
}

type Badges = Record<string, number>;

interface OrderState {
  /** By business. */
  menuGroup: Record<string, MenuGroupData>;
  /** The cart, by the key of each choice. */
  menuSelected: Cart;
  /** Whose menus are in the cart. */
  cartBusinessId: string;
  utilitiesSelected: Cart;
  groupOrders: Record<string, GroupOrder>;
  /** By group order, newest first. */
  orders: Record<string, OrderRecord[]>;
  customerUnreadBadges: Badges;
  staffUnreadBadges: Badges;
}

const initialState: OrderState = {
  menuGroup: {},
  menuSelected: {},
  cartBusinessId: '',
  utilitiesSelected: {},
  groupOrders: {},
  orders: {},
  customerUnreadBadges: {},
  staffUnreadBadges: {},
};

interface Choice {
  menu?: OrderedMenu | null;
  quantity: number;
  selectedOptions?: readonly ChosenOption[];
  /** Whose menu it is. */
  businessId?: string;
}

/** A choice of options, also of none of them, is added to an equal one; a menu without options is set to the quantity. */
function choose(cart: Cart, { menu, quantity, selectedOptions }: Choice & { menu: OrderedMenu }): void {
  const key = menu.idsCompare ?? makeOptionItemIpCompare(menu.id, selectedOptions);
  if (cart[key] && selectedOptions) updateMenuSelectionRecursively(cart, quantity, key);
  else if (quantity <= 0) delete cart[key];
  else cart[key] = makeEntry(menu, quantity, selectedOptions);
}

const timeOf = ({ created_at }: OrderRecord) => (created_at ? getMilliseconds(created_at) : 0);

export const orderSlice = createSlice({
  name: 'order',
  initialState,
  reducers: {
    /** Fields that a record lacks keep their stored values, also those of its business. */
    insertOrUpdateGroups({ groupOrders }, { payload }: PayloadAction<readonly (GroupOrder | undefined)[] | undefined>) {
      for (const group of payload ?? []) {
        if (!group) continue;
        const known = groupOrders[group.id];
        const business = group.business ? { ...known?.business, ...group.business } : known?.business;
        groupOrders[group.id] = { ...known, ...group, business };
      }
    },
    removeGroup({ groupOrders }, { payload }: PayloadAction<string | undefined>) {
      if (payload) delete groupOrders[payload];
    },

    /** All of them belong to one group order. An earlier order that is only referred to may come without its name. */
    insertOrUpdateMessageOrders(
      { orders },
      { payload }: PayloadAction<{ newMessages?: readonly OrderRecord[]; isOverriding?: boolean }>,
    ) {
      const { newMessages = [], isOverriding = false } = payload;
      const groupId = newMessages.find(order => order.group_order_id)?.group_order_id ?? '';
      if (newMessages.length === 0) return;
      // A group may have thousands: read them without drafts, and each time once.
      const stored = isOverriding ? newMessages : (original(orders)?.[groupId] ?? []);
      const known = new Map(stored.map(order => [order.id, order]));
      const added = new Map<string, OrderRecord>();
      for (const order of newMessages) (known.has(order.id) ? known : added).set(order.id, order);
      // Of two from the same second, the one that came last is the newer one.
      const newestFirst = [...[...added.values()].reverse(), ...known.values()];
      const timed = newestFirst.map(order => ({ order, time: timeOf(order) }));
      orders[groupId] = timed.sort((one, other) => other.time - one.time).map(({ order }) => order);
    },
    removeMessageOrder(
      { orders },
      { payload: { orderId, groupId } }: PayloadAction<{ orderId?: string | null; groupId?: string | null }>,
    ) {
      const list = orders[groupId ?? ''];
      const index = list?.findIndex(({ id }) => id === orderId) ?? -1;
      if (index >= 0) list!.splice(index, 1);
    },
    updateKioskBadge(
      state,
      {
        payload: { response, isOverride },
      }: PayloadAction<{ response: { customer_badge?: Badges; staff_badge?: Badges }; isOverride?: boolean }>,
    ) {
      state.customerUnreadBadges = response.customer_badge ?? {};
      state.staffUnreadBadges = { ...(isOverride ? {} : state.staffUnreadBadges), ...response.staff_badge };
    },

    setMenuSelectorItem(state, { payload }: PayloadAction<Choice>) {
      const { menu, businessId } = payload;
      if (!menu) return;
      // An order goes to one business, so its cart begins anew with the first menu of another one.
      if (businessId && businessId !== state.cartBusinessId && payload.quantity > 0) {
        if (state.cartBusinessId) state.menuSelected = {};
        state.cartBusinessId = businessId;
      }
      choose(state.menuSelected, { ...payload, menu });
    },
    removeMenuSelectorItem({ menuSelected }, { payload }: PayloadAction<string>) {
      delete menuSelected[payload];
    },
    removeAllMenuSelected(state) {
      state.menuSelected = {};
      state.cartBusinessId = '';
    },
    /** What has been ordered leaves the cart; everything else stays in it. */
    removeOrderedMenus(state, { payload }: PayloadAction<readonly string[]>) {
      for (const key of Object.keys(state.menuSelected)) {
        if (payload.some(menuId => menuId !== '' && isKeyOfMenu(key, menuId))) delete state.menuSelected[key];
      }
      if (Object.keys(state.menuSelected).length === 0) state.cartBusinessId = '';
    },

    setUtilitiesSelectorItem({ utilitiesSelected }, { payload }: PayloadAction<Choice>) {
      const { menu } = payload;
      if (menu) choose(utilitiesSelected, { ...payload, menu });
    },
    removeUtilitiesMenuSelected(state) {
      state.utilitiesSelected = {};
    },
    updateMenuGroup(
      state,
      { payload: { businessId, menuGroup } }: PayloadAction<{ businessId?: string; menuGroup: MenuGroupData }>,
    ) {
      if (businessId) (state.menuGroup as Record<string, MenuGroupData>)[businessId] = menuGroup;
    },
  },
  extraReducers: builder =>
    builder.addCase(loginSuccess, () => initialState).addMatcher(isPersonLeaving, () => initialState),
});

export const {
  insertOrUpdateGroups,
  removeGroup,
  insertOrUpdateMessageOrders,
  removeMessageOrder,
  updateKioskBadge,
  setMenuSelectorItem,
  removeMenuSelectorItem,
  removeAllMenuSelected,
  removeOrderedMenus,
  setUtilitiesSelectorItem,
  removeUtilitiesMenuSelected,
  updateMenuGroup,
} = orderSlice.actions;
export const orderReducer = orderSlice.reducer;

interface State {
  order: OrderState;
}

export const getMenuGroup =
  (businessId = '') =>
  ({ order }: State): MenuGroupData | undefined =>
    order.menuGroup[businessId];
export const menuSelectedSelector = ({ order }: State) => order.menuSelected;
export const cartBusinessIdSelector = ({ order }: State) => order.cartBusinessId;
export const utilitiesSelectedSelector = ({ order }: State) => order.utilitiesSelected;
export const groupOrderSelector =
  (groupId = '') =>
  ({ order }: State): GroupOrder | undefined =>
    order.groupOrders[groupId];

/** How many of a menu are in the cart, whatever its options. One map serves all rows of a menu. */
const amounts = createSelector([menuSelectedSelector], cart => {
  const byMenu = new Map<string, number>();
  for (const { originMenu, quantity } of Object.values(cart)) {
    byMenu.set(originMenu.id, (byMenu.get(originMenu.id) ?? 0) + quantity);
  }
  return byMenu;
});
export const menuAmountSelector = (menuId: string) => (state: State) => amounts(state).get(menuId) ?? 0;

export const useGroupOrderRecord = (groupId?: string) => useAppSelector(groupOrderSelector(groupId));
