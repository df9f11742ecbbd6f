import type { MenuItemModel, MenuOptionModel } from '@/core/network/answers/menus';
import { exactPrice } from '@/core/utils/money';

/** A choice that belongs to a cart entry. `option_id` is the question that it answers. */
export interface ChosenOption {
  id: string;
  option_id: string;
  /** Over all units of the entry, not for each. */
  quantity: number;
  price?: number | null;
  name?: string | null;
}

/** An option as the menu offers it. */
export type OptionItem = NonNullable<MenuOptionModel['items']>[number];

export type OrderedMenu = Partial<MenuItemModel> & { id: string; idsCompare?: string };

/** An entry of the cart. */
export interface MenuSelection {
  originMenu: OrderedMenu;
  quantity: number;
  /** Of the whole entry. */
  price: number;
  selected_options?: readonly ChosenOption[];
  /** Its key in the cart. */
  idsCompare: string;
}

export type Cart = Record<string, MenuSelection>;

/** What an order request says of one entry. */
export interface OrderRequestLine {
  menu_item_id: string;
  quantity: number;
  selected_options?: { option_id: string; quantity: number }[];
}

/** Choices are kept in this order, so that equal ones get the same key. */
export const sortOptions = (options: readonly ChosenOption[]): ChosenOption[] =>
  [...options].sort((one, other) => (one.id < other.id ? -1 : Number(one.id > other.id)));

/** The chosen options after one of them got another quantity. At 0 it is no longer chosen. */
export const changeOption = (options: readonly ChosenOption[], changed: ChosenOption): ChosenOption[] =>
  sortOptions([...options.filter(({ id }) => id !== changed.id), ...(changed.quantity > 0 ? [changed] : [])]);

/** The key of a choice in the cart. */
export function makeOptionItemIpCompare(menuId: string, options?: readonly ChosenOption[] | null): string {
  if (!options?.length) return menuId;
  return `${menuId}_${options.map(({ id, quantity }) => `_${id}_${quantity}`).join('')}`;
}

export const makeOptionItemIpCompareByMenuSelected = (entry?: Partial<MenuSelection> | null): string =>
  entry ? makeOptionItemIpCompare(entry.originMenu?.id ?? '', entry.selected_options) : '';

/** Whether the cart's key stands for that menu. An id may begin like another one. */
export const isKeyOfMenu = (key: string, menuId: string): boolean =>
  menuId === '' || key === menuId || key.startsWith(`${menuId}__`);

export const calculateMenuSelectedPrice = (
  unitPrice: number | null | undefined,
  quantity: number,
  options?: readonly ChosenOption[] | null,
): number =>
  (unitPrice ?? 0) * quantity + (options ?? []).reduce((sum, option) => sum + option.quantity * (option.price ?? 0), 0);

export const makeEntry = (
  originMenu: OrderedMenu,
  quantity: number,
  selected_options?: readonly ChosenOption[],
): MenuSelection => ({
  originMenu,
  quantity,
  price: calculateMenuSelectedPrice(originMenu.price, quantity, selected_options),
  selected_options,
  idsCompare: originMenu.idsCompare ?? makeOptionItemIpCompare(originMenu.id, selected_options),
});

/**
 * Adds to the entry under this key, which has the same choices for the same quantity. So all of them double, and with
 * them the key. If the cart has an entry under the new key too, both are joined.
 */
export function updateMenuSelectionRecursively(cart: Cart, added: number, key: string): void {
  const entry = cart[key];
  if (!entry) return;
  delete cart[key];
  const options = entry.selected_options?.map(doubled);
  const { idsCompare: _key, ...originMenu } = entry.originMenu;
  const joined = makeEntry(originMenu, entry.quantity + added, options);
  if (cart[joined.idsCompare]) updateMenuSelectionRecursively(cart, joined.quantity, joined.idsCompare);
  else cart[joined.idsCompare] = joined;
}

const doubled = (option: ChosenOption): ChosenOption => ({ ...option, quantity: option.quantity * 2 });

export const OptionItemSelectedResult = {
  /** Too few for a required question. */
  INVALIDATE_LESS: 'INVALIDATE_LESS',
  INVALIDATE_GREATER: 'INVALIDATE_GREATER',
  VALIDATED_EQUAL: 'VALIDATED_EQUAL',
  VALIDATED_LESS: 'VALIDATED_LESS',
} as const;
export type OptionItemSelectedResult = keyof typeof OptionItemSelectedResult;

/** Whether a question has been answered, for so many units of the menu. */
export function checkValidateOptionSelected(
  { id, is_required, total_options }: Partial<MenuOptionModel>,
  options: readonly ChosenOption[],
  quantity: number,
): OptionItemSelectedResult {
  const chosen = options.filter(({ option_id }) => option_id === id).reduce((sum, option) => sum + option.quantity, 0);
  const asked = (total_options || 1) * quantity;
  if (chosen === asked) return OptionItemSelectedResult.VALIDATED_EQUAL;
  if (chosen > asked) return OptionItemSelectedResult.INVALIDATE_GREATER;
  return is_required ? OptionItemSelectedResult.INVALIDATE_LESS : OptionItemSelectedResult.VALIDATED_LESS;
}

const INCOMPLETE = new Set<OptionItemSelectedResult>(['INVALIDATE_LESS', 'INVALIDATE_GREATER']);

/** Whether a menu can go into the cart like this. */
export const areOptionsComplete = (
  groups: readonly Partial<MenuOptionModel>[],
  options: readonly ChosenOption[],
  quantity: number,
): boolean => groups.every(group => !INCOMPLETE.has(checkValidateOptionSelected(group, options, quantity)));

const requestedOption = ({ id, quantity }: ChosenOption) => ({ option_id: id, quantity });

export const mapMenuSizeToOrderMenuListRequest = (
  entries?: readonly Partial<MenuSelection>[] | null,
): OrderRequestLine[] =>
  (entries ?? []).map(({ originMenu, quantity, selected_options }) => ({
    menu_item_id: originMenu?.id ?? '',
    quantity: quantity ?? 0,
    selected_options: selected_options?.map(requestedOption),
  }));

interface PricedLines {
  order_data?: readonly { price?: number | null; quantity?: number | null }[] | null;
}

/** The price of one unit of the first line of a preview. */
export function getMenuOriginPrice(preview?: PricedLines | null): number {
  const [line] = preview?.order_data ?? [];
  return exactPrice((line?.price ?? 0) / (line?.quantity || 1));
}
