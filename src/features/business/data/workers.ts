/*
 * Declares the actions that ask for business data or change it, and pairs each with a worker that
 * makes the network call. The payload carries what the call needs and may carry a `callback` for
 * the one who dispatched it. Where a worker has `done`, the answer becomes a slice action that
 * stores it; the workers without one dispatch no success action of their own. `latestOf` derives a
 * key from the payload, which is the record's id where there is one.
 */
import { createAction } from '@reduxjs/toolkit';
import type { BusinessRecord } from '@/core/network/answers/business';
import type { BusinessCategoriesAnswer } from '@/core/network/answers/nearby';
import type { BusinessChange, MenuItemChange, ProductChange, QrExport } from '@/core/network/services/business';
import { businessApis } from '@/core/network/services/laterRegistry';
import { mapApi } from '@/core/network/services/registry';
import type { Watcher } from '@/core/store/watchers';
import { worker, type WorkerCallback } from '@/core/store/worker';
import { fetchBusinessCategoriesSuccess, fetchBusinessDetailSuccess } from './businessSlice';

type Asking<Answer = unknown> = { callback?: WorkerCallback<Answer> };

/** The record's pictures stay as they are. */
type WithoutPictures = { ignoreHandleImage: true };

export const getBusinessDetail = createAction<{ businessId: string } & Asking<BusinessRecord>>('GET_BUSINESS_DETAIL');
export const updateBusiness = createAction<{ request: BusinessChange } & Asking<BusinessRecord>>('UPDATE_BUSINESS');
export const updateMenuItem = createAction<
  { request: MenuItemChange & { business_id?: string }; isUtility?: boolean } & WithoutPictures & Asking
>('UPDATE_MENU_ITEM');
export const updateProduct = createAction<{ product: ProductChange } & WithoutPictures & Asking>('UPDATE_PRODUCT');
export const exportListTemplateQr = createAction<{ request: QrExport } & Asking>('EXPORT_LIST_TEMPLATE_QR');

export const fetchBusinessCategories = createAction<Asking<BusinessCategoriesAnswer>>('FetchBusinessCategories');

export const businessWatchers: readonly Watcher[] = [
  worker(getBusinessDetail, {
    call: ({ businessId }) => businessApis.getBusinessDetail({ business_id: businessId }),
    done: business => fetchBusinessDetailSuccess(business),
    // The key is the business's own id, so requests for two different businesses have different
    // keys.
    latestOf: ({ businessId }) => businessId,
  }),
  worker(updateBusiness, {
    call: ({ request }) => businessApis.updateBusiness(request),
    // The update answers with a whole business record, which goes through the same action as a
    // fetched one. The stored business is thus renewed without a second request.
    done: business => fetchBusinessDetailSuccess(business),
    latestOf: ({ request }) => request.business_id,
  }),
  worker(updateMenuItem, {
    // `business_id` is taken out before the call: `{ menu_item_id: 'm1', business_id: 'b1' }` is
    // sent as `{ menu_item_id: 'm1' }`. The dispatcher may therefore pass it along without its
    // reaching the service.
    call: ({ request: { business_id: _businessId, ...change } }) => businessApis.updateMenuItem(change),
    latestOf: ({ request }) => request.menu_item_id,
  }),
  worker(updateProduct, {
    call: ({ product }) => businessApis.updateProduct(product),
    latestOf: ({ product }) => product.product_id,
  }),
  worker(exportListTemplateQr, {
    call: ({ request }) => businessApis.exportListTemplateQrcode(request),
    // A fixed key, so exports share it whatever their requests contain.
    latestOf: () => 'export',
  }),
  worker(fetchBusinessCategories, {
    call: () => mapApi.fetchBusinessCategories(),
    // Only `business_areas` is taken from the answer for the store.
    done: ({ business_areas }) => fetchBusinessCategoriesSuccess(business_areas),
    latestOf: () => 'categories',
  }),
];
