/*
 * Connects the product actions of a shop to `businessApis` and turns the outcomes into
 * `businessSlice` actions. A payload may first pass through `prepare`, which handles the pictures,
 * then `call` makes the request, and `done` or `accepted` builds the action that updates the
 * stored products. `business_id` has to stay in the product until that last step, because the
 * slice actions are given it from there. Workers without `done` or `accepted` put nothing in the
 * slice.
 */
import { unlessGone } from '@/core/network/failure';
import { businessApis } from '@/core/network/services/laterRegistry';
import { handleUpdateMediaFile } from '@/core/network/upload/mergeUploads';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import type { Watcher } from '@/core/store/watchers';
import { worker } from '@/core/store/worker';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { DEFAULT_PAGE_COUNT, DEFAULT_PAGE_COUNT_ALL, DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import * as actions from '../businessActions';
import {
  createProductSuccess,
  deleteBusinessProductSuccess,
  fetchProductListSuccess,
  updateProductListSuccess,
} from '../businessSlice';
import { createProductOnce } from '../createNamedOnce';
import { uploadSelected } from '../pictures';
import { anyRecord, latestWorker } from './latestWorker';

interface WithPictures {
  /**
   * Null, a missing field and an empty list all mean that nothing was selected, so
   * `withSelectedPictures` then uploads nothing.
   */
  imagesSelected?: readonly UploadFile[] | null;
  images?: readonly object[];
  avatar?: string;
}

/** The selected pictures become the product's, and the first of them its avatar. */
async function withSelectedPictures<Product extends WithPictures>({ imagesSelected, ...product }: Product) {
  // The result of the upload call isn't used: the pictures reach the product only through
  // `request`. That object is the rest copy made in the parameter list, so fields set on it don't
  // change the dispatched product. It must be awaited, or the product would be returned before its
  // pictures are there.
  if (imagesSelected?.length) {
    await handleUpdateMediaFile({ media: imagesSelected, request: product, hasUpdateAvatar: true });
  }
  return product as Product;
}

/** What the events' forms choose their products from. */
export const watchBusiness: readonly Watcher[] = [
  latestWorker(actions.fetchProductSelectorForId, {
    // The default page count replaces only an undefined `page_count`; a null would be passed on as
    // it is.
    call: ({ request: { event_id, page_number, page_count = DEFAULT_PAGE_COUNT } }) =>
      businessApis.fetchProductSelectorForId({ event_id, page_number, page_count }),
    latestOf: anyRecord,
    skipsOnStart: true,
  }),
  latestWorker(actions.fetchProductSelectorDetail, {
    call: ({ request: { event_id, page_number, page_count = DEFAULT_PAGE_COUNT, view_source } }) =>
      businessApis.fetchProductSelectorDetail({ event_id, page_number, page_count, view_source }),
    latestOf: anyRecord,
    skipsOnStart: true,
  }),
];

/**
 * The list is tagged as reading 'products' and its changes as changing 'products', also in
 * `watchDuplicateProduct` below. The label must be the same text everywhere to mean the same data.
 */
export const watchAdminProduct: readonly Watcher[] = [
  worker(actions.fetchBusinessProductList, {
    reads: 'products',
    call: ({ businessId, keyword = '' }) =>
      businessApis.fetchBusinessProductList({
        business_id: businessId,
        keyword,
        page_number: DEFAULT_PAGE_NUMBER,
        page_count: DEFAULT_PAGE_COUNT_ALL,
      }),
    // The page number is fixed in the call, so it can't tell whether the old list must go; whoever
    // dispatches the action decides that with `isNeedClear`.
    done: (response, { businessId, isNeedClear }) => fetchProductListSuccess({ businessId, isNeedClear, response }),
    // The answer to "a" may come after the one to "ab".
    newestOf: ({ businessId }) => businessId,
  }),
  worker(actions.createProduct, {
    changes: 'products',
    // `imagesSelected` is taken out here and `business_id` is kept, since `done` reads it from the
    // product.
    prepare: async ({ product, ...payload }) => ({ ...payload, product: await withSelectedPictures(product) }),
    call: ({ product }) => createProductOnce(product),
    done: (product, { product: { business_id } }) => createProductSuccess({ product, businessId: business_id }),
  }),
  latestWorker(actions.updateProduct, {
    changes: 'products',
    // There are three cases. With `ignoreHandleImage` the product keeps its `images` and `avatar`
    // as they came. With a selection, the pictures are uploaded. With none, for example
    // `imagesSelected: []`, the request carries `images: []` and `avatar: ''`, so a caller that
    // leaves the pictures alone has to set the flag.
    async prepare({ product, ignoreHandleImage, ...payload }) {
      const { imagesSelected, ...kept } = product;
      if (ignoreHandleImage) return { ...payload, product: kept };
      const withoutPictures = { ...kept, images: [], avatar: '' };
      return { ...payload, product: imagesSelected?.length ? await withSelectedPictures(product) : withoutPictures };
    },
    // `business_id` is split off so that it isn't sent with the change; `done` still takes it from
    // the payload to address the right shop.
    call: ({ product: { business_id: _businessId, ...change } }) => businessApis.updateProduct(change),
    done: (data, { product: { business_id } }) => updateProductListSuccess({ businessId: business_id, data }),
  }),
  latestWorker(actions.deleteProduct, {
    changes: 'products',
    call: ({ product: { business_id: _businessId, ...request } }) => unlessGone(businessApis.deleteProduct(request)),
    // The removed product is named by the payload's ids, so the answer to the deletion isn't
    // needed.
    accepted: ({ product: { business_id, product_id } }) =>
      deleteBusinessProductSuccess({ businessId: business_id, productId: product_id }),
  }),
  latestWorker(actions.fetchQrcodeGeneratePrint, { call: () => businessApis.generateQrCodePrint() }),
  latestWorker(actions.exportListTemplateQr, {
    call: ({ request }) => businessApis.exportListTemplateQrcode(request),
  }),
];

/** Only new pictures are uploaded; those of the copied product are used again. */
export const watchDuplicateProduct = worker(actions.duplicateProduct, {
  changes: 'products',
  async prepare({ product: { imagesSelected, images, ...product }, ...payload }) {
    // Both lists are needed to match new pictures with old ones. If either is missing, the product
    // goes on without an `images` field and with the avatar it had. An empty list isn't missing,
    // and goes on to `uploadSelected`.
    if (!imagesSelected || !images) return { ...payload, product };
    const pictures = await uploadSelected(imagesSelected, images);
    // The first picture gives the avatar. The `?.` covers an empty result, where `getPhotoUrl` is
    // called with undefined.
    return { ...payload, product: { ...product, images: pictures, avatar: getPhotoUrl(pictures[0]?.url) } };
  },
  call: ({ product }) => createProductOnce(product),
  // A copy is stored by the same action as a new product, with the `business_id` it was sent with.
  done: (product, { product: { business_id } }) => createProductSuccess({ product, businessId: business_id }),
});

/**
 * Unlike `watchDuplicateProduct`, this one sends the request as given and doesn't touch the stored
 * products.
 */
export const watchAutoDuplicateProduct = worker(actions.autoDuplicateProduct, {
  call: ({ request }) => businessApis.duplicateProduct(request),
});

export const watchProductGenerateCode = latestWorker(actions.productGenerateCode, {
  call: ({ business_id }) => businessApis.generateProductCode({ business_id }),
});

export const watchFetchBusinessUtilities = latestWorker(actions.fetchBusinessUtilities, {
  call: ({ request }) => businessApis.fetchBusinessUtilities(request),
});

export const watchCreateBusinessUtility = worker(actions.createBusinessUtility, {
  call: ({ request }) => businessApis.createProductUtility(request),
});

export const watchGetAdsCategoryList = latestWorker(actions.getAdsCategoryList, {
  call: () => businessApis.getAdsCategoryList(),
});

export const watchGetAdsCategoryProductList = latestWorker(actions.getAdsCategoryProductList, {
  call: ({ request }) => businessApis.getAdsCategoryProductList(request),
});
