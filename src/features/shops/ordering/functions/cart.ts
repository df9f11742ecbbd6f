/*
 * Reads a cart as a list and sums it up, and decides whether a group order is paid first. The
 * helpers work on the list from entriesOf, which is empty for a missing cart.
 */
import type { GroupOrder } from '@/core/network/answers/orders';
import { sumPrices } from '@/core/utils/money';
import { RequestPaymentMethod } from '../constants/orderRequests';
import { isGroupPayFirst } from './groupOrders';
import type { Cart, MenuSelection } from './menuSelection';

type Entries = readonly MenuSelection[];

/**
 * Keys whose entry is empty are dropped, so the helpers below can read fields without checking.
 */
export const entriesOf = (cart?: Cart | null): MenuSelection[] => Object.values(cart ?? {}).filter(Boolean);
export const chosenItems = (entries: Entries): MenuSelection[] => entries.filter(({ quantity }) => quantity > 0);
/**
 * Adds the prices as they stand, without multiplying by quantity.
 */
export const totalPrice = (entries: Entries): number => sumPrices(entries.map(({ price }) => price));
export const totalQuantity = (entries: Entries): number =>
  entries.reduce((sum, { quantity }) => sum + (quantity || 0), 0);

/** What a group order has agreed on holds over what the business asks for. */
export const getIsPrePayment = (group: GroupOrder | undefined, requested?: string): boolean =>
  group ? isGroupPayFirst(group) : requested === RequestPaymentMethod.PAY_FIRST;
