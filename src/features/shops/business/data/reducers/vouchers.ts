/*
 * Keeps the pending, active and expired vouchers of each business in three separate lists. Pages
 * reach them through the handlers that `putPage` makes, one for each list. Created and updated
 * vouchers first pass through `withProductCount`, so that they look like fetched ones. For updates
 * and deletions the status decides which list is searched.
 */
import type { VoucherModel } from '@/core/network/answers/vouchers';
import { StatusVoucher, VoucherEnumField } from '../../constants/vouchers';
import type { BusinessState } from '../businessReducer';
import { putFirst, removeEntry, replaceEntry, withPage, type OfBusiness } from './lists';

type VoucherLists = 'voucherList' | 'voucherListActive' | 'voucherListExpired';
type Page = OfBusiness<{ needClear: boolean; response: VoucherModel[] }>;

/**
 * Called once for each list when the module loads. What it returns is the reducer, which reads and
 * writes that one list.
 */
const putPage =
  (lists: VoucherLists) =>
  (state: BusinessState, { payload: { businessId, needClear, response } }: Page) => {
    if (businessId) state[lists][businessId] = withPage(state[lists][businessId], response, needClear);
  };

/** The server counts the products only in its lists. */
const withProductCount = (voucher: VoucherModel): VoucherModel =>
  voucher.voucher_type === VoucherEnumField.PRODUCT_VOUCHER && voucher.products?.length
    ? { ...voucher, number_of_product: voucher.products.length }
    : voucher;

/** A voucher stays in its list when its status changes: the screens fetch the lists again. */
export const vouchers = {
  updateVoucherPendingListSuccess: putPage('voucherList'),
  updateVoucherListActiveSuccess: putPage('voucherListActive'),
  updateVoucherListExpiredSuccess: putPage('voucherListExpired'),

  createVoucherSuccess(
    { voucherList }: BusinessState,
    { payload: { businessId, response } }: OfBusiness<{ response: VoucherModel }>,
  ) {
    // A new voucher goes into the pending list whatever status the answer carries.
    if (businessId) putFirst((voucherList[businessId] ??= []), withProductCount(response));
  },

  updateVoucherSuccess(
    { voucherList, voucherListActive }: BusinessState,
    { payload: { businessId, response } }: OfBusiness<{ response: VoucherModel }>,
  ) {
    // The status in the answer picks the list, not the one the voucher had before. Anything but
    // pending is looked up among the active ones.
    const lists = response.status === StatusVoucher.pending ? voucherList : voucherListActive;
    replaceEntry(lists[businessId ?? ''], withProductCount(response));
  },

  deleteVoucherListSuccess(
    { voucherList, voucherListActive, voucherListExpired }: BusinessState,
    { payload: { businessId, voucher_id, status } }: OfBusiness<{ voucher_id: string; status?: string | null }>,
  ) {
    const lists = { [StatusVoucher.pending]: voucherList, [StatusVoucher.active]: voucherListActive };
    // A status that is neither pending nor active, or is missing, falls through to the expired
    // list.
    removeEntry((lists[status as keyof typeof lists] ?? voucherListExpired)[businessId ?? ''], voucher_id);
  },
};
