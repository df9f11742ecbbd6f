/*
 * Holds the favorite mark of one product and switches it through the server. The list of ids in
 * the store gives the starting value. A press goes through the sign-in check, then dispatches the
 * matching action, whose callback sets the mark, shows a toast and tells the caller. A failed
 * request leaves the mark as it was.
 */
import { useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { ProductModel } from '@/core/network/answers/products';
import { asFailure } from '@/core/network/failure';
import { useAppDispatch, useAppSelector } from '@/core/store/store';
import { useActionCheckAuth } from '@/core/store/useAuth';
import { hideLoading, showLoading, showToast } from '@/core/utils/feedback';
import { favoriteProduct, unfavoriteProduct } from '@/features/shops/commerce/data/shoppingActions';

type State = { client: { favoriteProductIdList: readonly string[] } };

export const isFavoriteSelector =
  (productId = '') =>
  ({ client }: State) =>
    client.favoriteProductIdList.includes(productId);

/** Whether the person has marked a product, and how to change it. The mark changes once the server has agreed. */
export function useProductFavorite(
  product?: ProductModel | null,
  onToggled?: (productId: string, isFavorite: boolean) => void,
) {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const whenSignedIn = useActionCheckAuth();
  const stored = useAppSelector(isFavoriteSelector(product?.id));
  // Beside the mark lie the two values it was based on. If either differs in a later render, the
  // mark is taken from the store again, during that render and not in an effect, so the outdated
  // mark isn't painted first. A new object for the same product counts as a difference too.
  const [state, setState] = useState({ stored, product, isFavorite: stored });
  // Another card of the same product may have changed it.
  if (state.stored !== stored || state.product !== product) setState({ stored, product, isFavorite: stored });
  const setIsFavorite = (isFavorite: boolean) => setState(current => ({ ...current, isFavorite }));

  function toggle(changed: ProductModel) {
    const isFavorite = !state.isFavorite;
    const callback = {
      onStart: showLoading,
      onSuccess() {
        hideLoading();
        setIsFavorite(isFavorite);
        showToast({
          type: 'success',
          title: t(isFavorite ? 'msg_product_favorite_success' : 'msg_product_unfavorite_success'),
        });
        onToggled?.(changed.id, isFavorite);
      },
      onFailure(error: unknown) {
        hideLoading();
        showToast({ type: 'error', title: asFailure(error).message });
      },
    };
    dispatch((isFavorite ? favoriteProduct : unfavoriteProduct)({ product: changed, callback }));
  }

  return {
    isFavorite: state.isFavorite,
    setIsFavorite,
    // Without a product a press does nothing, not even the sign-in check.
    onToggleFavorite: () => product && whenSignedIn(() => toggle(product)),
  };
}
