/*
 * Pushes a product's page through openWith, so a missing screen is logged instead of opened.
 */
import { passTapGuard } from '@/core/utils/globalVariable';
import { openWith } from './shopScreens';

interface Navigation {
  push: (name: string, params: object) => void;
}

/** At most once a second, whichever card is pressed. */
export function onOpenProductDetail(navigation: Navigation | undefined, product: { id: string }, voucher?: unknown) {
  // Asked first, even when there is no navigation to use.
  if (!passTapGuard('disableProductClick')) return;
  if (navigation) openWith(navigation.push)('PRODUCT_DETAIL', { productId: product.id, voucher });
}
