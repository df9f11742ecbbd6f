import { useAppSelector } from '@/core/store/store';
import {
  cartBusinessIdSelector,
  getMenuGroup,
  menuAmountSelector,
  menuSelectedSelector,
  utilitiesSelectedSelector,
} from '../data/orderSlice';
import { entriesOf } from '../functions/cart';
import { isKeyOfMenu, type MenuSelection } from '../functions/menuSelection';

const NOTHING: MenuSelection[] = [];

/** The cart as a list. With a business, it is empty while the cart holds what another one sells. */
export function useMenuListSelected(businessId?: string): MenuSelection[] {
  const cart = useAppSelector(menuSelectedSelector);
  const ownerId = useAppSelector(cartBusinessIdSelector);
  const isOthers = !!businessId && !!ownerId && businessId !== ownerId;
  return isOthers ? NOTHING : entriesOf(cart);
}

/** The choices that a customer has made of one menu. */
export function useMenuSelectedByMenuId(menuId = ''): MenuSelection[] {
  const cart = useAppSelector(menuSelectedSelector);
  return Object.keys(cart).flatMap(key => (isKeyOfMenu(key, menuId) ? cart[key]! : []));
}

export const useMenuItemAmount = (menuId: string): number => useAppSelector(menuAmountSelector(menuId));

/** What a business gives its guests for free. */
export const useFetchUtilities = (businessId?: string) =>
  useAppSelector(getMenuGroup(businessId))?.category_data?.find(({ is_utility }) => is_utility);

export const useUtilityListSelected = (): MenuSelection[] => entriesOf(useAppSelector(utilitiesSelectedSelector));

export const useUtilityItemAmount = (menuId: string): number =>
  useAppSelector(({ order }) => {
    const chosen = Object.entries(order.utilitiesSelected).filter(([key]) => isKeyOfMenu(key, menuId));
    return chosen.reduce((sum, [, { quantity }]) => sum + quantity, 0);
  });
