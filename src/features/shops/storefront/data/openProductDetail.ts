import { passTapGuard } from '@/core/utils/globalVariable';
import { openShopScreen } from '@/features/shops/business/data/shopScreens';

/** At most once a second, whichever card is pressed. */
export function onOpenProductDetail(product: { id: string }, voucher?: unknown) {
  if (passTapGuard('disableProductClick')) openShopScreen('PRODUCT_DETAIL', { productId: product.id, voucher }, 'push');
}
