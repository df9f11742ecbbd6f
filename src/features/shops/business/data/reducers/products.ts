import type { ProductCategory, ProductModel } from '@/core/network/answers/products';
import { sortProductsByType } from '../../functions/productOrder';
import { updateStateNeedWarningProduct } from '../../functions/productWarning';
import type { BusinessState } from '../businessReducer';
import { replaceEntry, type OfBusiness } from './lists';

const NOTHING = { total: 0, products: [] as ProductModel[] };

export const products = {
  fetchProductListSuccess(
    { productList }: BusinessState,
    { payload }: OfBusiness<{ response: { products: ProductModel[] }; isNeedClear?: boolean }>,
  ) {
    const products = [...payload.response.products].sort(sortProductsByType);
    if (payload.businessId) productList[payload.businessId] = { total: products.length, products };
  },

  duplicateProductListSuccess(
    { productList }: BusinessState,
    { payload: { businessId, data } }: OfBusiness<{ data?: ProductModel[] }>,
  ) {
    if (!businessId || !data?.length) return;
    const { total, products } = productList[businessId] ?? NOTHING;
    productList[businessId] = {
      total: total + data.length,
      products: [...products, ...data].sort(sortProductsByType),
    };
  },

  deleteBusinessProductSuccess(
    { productList }: BusinessState,
    { payload: { businessId, productId } }: OfBusiness<{ productId: string }>,
  ) {
    if (!businessId) return;
    const { total, products } = productList[businessId] ?? NOTHING;
    productList[businessId] = { total: total - 1, products: products.filter(({ id }) => id !== productId) };
  },

  updateProductListSuccess(
    state: BusinessState,
    { payload: { businessId, data } }: OfBusiness<{ data: ProductModel }>,
  ) {
    if (!businessId) return;
    const catalogue = state.productList[businessId];
    const typeBefore = catalogue?.products.find(({ id }) => id === data.id)?.type;
    if (catalogue && replaceEntry(catalogue.products, data)) {
      if (typeBefore !== data.type) catalogue.products.sort(sortProductsByType);
      catalogue.total = catalogue.products.length;
    }
    updateStateNeedWarningProduct(state, businessId);
  },

  createProductSuccess(
    state: BusinessState,
    { payload: { businessId, product } }: OfBusiness<{ product: ProductModel }>,
  ) {
    if (!businessId) return;
    // A list that was fetched meanwhile has it already.
    const others = (state.productList[businessId] ?? NOTHING).products.filter(({ id }) => id !== product.id);
    const products = [product, ...others].sort(sortProductsByType);
    state.productList[businessId] = { total: products.length, products };
    updateStateNeedWarningProduct(state, businessId);
  },

  /** New categories stand first. With `isOverriding`, the list becomes the given one. */
  createOrUpdateProductCategorySuccess(
    { productCategoryList: lists }: BusinessState,
    { payload }: OfBusiness<{ productCategoryList?: readonly ProductCategory[]; isOverriding?: boolean }>,
  ) {
    const { businessId, productCategoryList: given = [], isOverriding } = payload;
    if (!businessId) return;
    const listed = isOverriding ? [...given] : (lists[businessId] ?? []);
    if (!isOverriding) for (const category of given) if (!replaceEntry(listed, category)) listed.unshift(category);
    lists[businessId] = listed;
  },

  deleteProductCategorySuccess(
    { productCategoryList }: BusinessState,
    { payload: { businessId, productCategoryId } }: OfBusiness<{ productCategoryId?: string }>,
  ) {
    const listed = productCategoryList[businessId ?? ''];
    if (!listed || !productCategoryId) return;
    productCategoryList[businessId!] = listed.filter(({ id }) => id !== productCategoryId);
  },
};
