/*
 * Reads a business's product categories from the store and fills the store if they are missing.
 * The answer isn't handed to the caller directly: it is dispatched, and the selector then delivers
 * the new list.
 */
import { useEffect, useEffectEvent } from 'react';
import { asFailure } from '@/core/network/failure';
import { businessApis } from '@/core/network/services/laterRegistry';
import { useAppDispatch, useAppSelector } from '@/core/store/store';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { createOrUpdateProductCategorySuccess } from '@/features/shops/business/data/businessSlice';
import { businessProductCategorySelector } from '@/features/shops/business/data/selectors';

/** A business's kinds of rooms. They are fetched if they aren't stored, or with `forceFetch`. */
export function useProductCategoryList(businessId: string, forceFetch = false) {
  const dispatch = useAppDispatch();
  const productCategoryList = useAppSelector(businessProductCategorySelector(businessId));

  async function fetchListOf(id: string) {
    // Taken before the request, so that an answer or error arriving after a change of user is
    // dropped.
    const isSameUser = latest();
    try {
      const { product_categories } = await businessApis.fetchProductCategoryList({ business_id: id });
      if (!isSameUser()) return;
      dispatch(
        createOrUpdateProductCategorySuccess({
          businessId: id,
          productCategoryList: product_categories,
          isOverriding: true,
        }),
      );
    } catch (error) {
      if (isSameUser()) showError(asFailure(error).message);
    }
  }
  // As an effect event it sees the current list without depending on it. Otherwise, with
  // forceFetch, each stored answer would start the next fetch. An empty stored list counts as
  // present.
  const fetchAtStart = useEffectEvent((id: string) => {
    if (forceFetch || !productCategoryList) void fetchListOf(id);
  });
  useEffect(() => fetchAtStart(businessId), [businessId]);

  return { productCategoryList, fetchData: () => fetchListOf(businessId) };
}
