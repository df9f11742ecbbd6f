/*
 * Wraps the two save functions as hooks; they hold no state.
 */
import { updateAdvertiseShoppingMall, updateGroupShoppingMall } from '../data/saveShoppingMall';

export const useUpdateAdvertiseShoppingMall = () => ({ updateAdvertiseShoppingMall });
export const useUpdateGroupShoppingMall = () => ({ updateGroupShoppingMall });
