import { asFailure } from '@/core/network/failure';
import { businessApis } from '@/core/network/services/laterRegistry';
import { useAppDispatch, useAppSelector } from '@/core/store/store';
import { hideLoading, showError, showLoading } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { useDidMount } from '@/core/utils/hooks/useDidMount';
import { fetchPriceAdjustmentSuccess } from '@/features/shops/business/data/businessSlice';
import { businessPriceAdjustmentSelector } from '@/features/shops/business/data/selectors';

/** The rules by which a business's prices change on some days. They are fetched when they are first used. */
export function useHolidayPayList(businessId: string, showsLoading = true) {
  const dispatch = useAppDispatch();
  const priceAdjustmentList = useAppSelector(businessPriceAdjustmentSelector(businessId));

  async function fetchData() {
    const isSameUser = latest();
    if (showsLoading) showLoading();
    try {
      const { price_adjustment_rules } = await businessApis.fetchPriceAdjustmentList({ business_id: businessId });
      if (isSameUser()) dispatch(fetchPriceAdjustmentSuccess({ businessId, data: price_adjustment_rules }));
    } catch (error) {
      if (isSameUser()) showError(asFailure(error).message);
    } finally {
      // The overlay isn't counted: hiding that of another request would unlock a running save.
      if (showsLoading) hideLoading();
    }
  }
  useDidMount(() => void fetchData());

  const suggestPriceAdjustments = priceAdjustmentList?.filter(rule => rule.product_suggest_default) ?? [];
  return { fetchData, priceAdjustmentList, suggestPriceAdjustments };
}
