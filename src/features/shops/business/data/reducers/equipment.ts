import type { ShopRecord } from '@/core/network/answers/business';
import type { BusinessState } from '../businessReducer';
import { removeEntry, replaceEntry, type OfBusiness } from './lists';

type Lists = 'printers' | 'rewards' | 'priceAdjustmentList';

const fetched =
  (lists: Lists) =>
  (state: BusinessState, { payload: { businessId, data } }: OfBusiness<{ data: ShopRecord[] }>) => {
    if (businessId) state[lists][businessId] = data;
  };

const added =
  (lists: Lists, add: 'push' | 'unshift') =>
  (state: BusinessState, { payload: { businessId, data } }: OfBusiness<{ data: ShopRecord }>) => {
    if (businessId) (state[lists][businessId] ??= [])[add](data);
  };

const deleted =
  (lists: Lists) =>
  (state: BusinessState, { payload: { businessId, data } }: OfBusiness<{ data: string | number }>) => {
    removeEntry(state[lists][businessId ?? ''], data);
  };

const updated =
  (lists: Lists) =>
  (state: BusinessState, { payload: { businessId, data } }: OfBusiness<{ data: ShopRecord }>) => {
    replaceEntry(state[lists][businessId ?? ''], data);
  };

/** Printers, the rewards that customers can get, and the rules by which prices change on some days. */
export const equipment = {
  fetchPrintersSuccess: fetched('printers'),
  addPrinterSuccess: added('printers', 'push'),
  deletePrinterSuccess: deleted('printers'),
  updatePrinterSuccess: updated('printers'),
  updatePrintSettingSuccess({ printSetting }: BusinessState, { payload }: OfBusiness<{ data: object }>) {
    if (payload.businessId) printSetting[payload.businessId] = payload.data;
  },

  fetchRewardsSuccess: fetched('rewards'),
  addRewardSuccess: added('rewards', 'unshift'),
  deleteRewardSuccess: deleted('rewards'),
  updateRewardSuccess: updated('rewards'),

  fetchPriceAdjustmentSuccess: fetched('priceAdjustmentList'),
  addPriceAdjustmentSuccess: added('priceAdjustmentList', 'unshift'),
  deletePriceAdjustmentSuccess: deleted('priceAdjustmentList'),
  updatePriceAdjustmentSuccess: updated('priceAdjustmentList'),
};
