import { asFailure } from '@/core/network/failure';
import { businessApis } from '@/core/network/services/laterRegistry';
import { useAppDispatch, useAppSelector } from '@/core/store/store';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';
import { createOrUpdateProductCategorySuccess } from '@/features/shops/business/data/businessSlice';
import { businessProductCategorySelector } from '@/features/shops/business/data/selectors';

/** A business's kinds of rooms. They are fetched if they aren't stored, or with `forceFetch`. */
export function useProductCategoryList(businessId: string, forceFetch = false) {
  const dispatch = useAppDispatch();
  const productCategoryList = useAppSelector(businessProductCategorySelector(businessId));

  async function fetchData() {
    const isSameUser = latest();
    try {
      const { product_categories } = await businessApis.fetchProductCategoryList({ business_id: businessId });
      if (!isSameUser()) return;
      dispatch(
        createOrUpdateProductCategorySuccess({
          businessId,
          productCategoryList: product_categories,
          isOverriding: true,
        }),
      );
    } catch (error) {
      if (isSameUser()) showError(asFailure(error).message);
    }
  }
  useWatchedEffect(() => {
    if (forceFetch || !productCategoryList) void fetchData();
  }, [businessId]);

  return { productCategoryList, fetchData };
}
