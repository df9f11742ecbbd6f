/*
 * Turns the events of openPointPurchases into what the person sees: the loading overlay, messages,
 * a step back from the top-up screen and REFRESH_WALLET. The overlay is a single hold kept in
 * uncover, which onBusy and demonstrate share by going through cover.
 */
import i18n from '@/core/i18n/i18n';
import { goBack, navigationRef } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { asFailure, isRefusal } from '@/core/network/failure';
import { purchaseStore } from '@/core/platform/purchases';
import type { StoreProduct } from '@/core/platform/purchases/types';
import { getUid } from '@/core/storage/signInKeys';
import { sha256 } from '@/core/utils/digests';
import { EmitEventConstant, myEmitter, type NoPayload } from '@/core/utils/emitter';
import { holdLoading, showError, showSuccess } from '@/core/utils/feedback';
import { playStore } from './demonstrations';
import { openPointPurchases, type PointPurchases } from './pointPurchases';

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    /** The person's points have changed, or may have. */
    [EmitEventConstant.REFRESH_WALLET]: NoPayload;
  }
}

const isTopUpOpen = () => navigationRef.getCurrentRoute()?.name === ScreenConstant.WALLET_TOP_UP_SCREEN;

/** Only a refusal is final. After anything else, "try again" would make somebody pay twice. */
const sayNotCredited = (error: unknown) =>
  isRefusal(error) ? showError(asFailure(error).message) : showError(i18n.t('msg_payment_points_on_their_way'), 8000);

/** Buys points for the person who is signed in, and says how it ended. */
export function connectToStore(onProducts: (products: StoreProduct[]) => void): PointPurchases {
  let uncover: (() => void) | undefined;
  function cover(isBusy: boolean) {
    // Repeated calls don't stack: ??= keeps the first hold, and releasing it sets uncover back to
    // undefined, so a second cover(false) does nothing.
    if (isBusy) uncover ??= holdLoading();
    else uncover = void uncover?.();
  }
  // The account is computed once here, so it belongs to whoever is signed in at the moment of
  // connecting.
  return openPointPurchases(purchaseStore, {
    account: sha256(`purchases of ${getUid()}`),
    async demonstrate(product) {
      // The overlay must be gone while the question is open. It is put back afterwards, and a
      // later onBusy(false) lifts it.
      cover(false);
      const isBought = await playStore(product);
      cover(true);
      return isBought;
    },
    onProducts,
    onBusy: cover,
    onCredited(isLate) {
      // A late credit can arrive on any screen, so only a fresh one, with the packs still in
      // front, goes back.
      if (!isLate && isTopUpOpen()) goBack();
      showSuccess(i18n.t('msg_payment_success'), 2000, true);
      myEmitter.emit(EmitEventConstant.REFRESH_WALLET, {});
    },
    onNotCredited: (error, isLate) => (isLate ? showError(asFailure(error).message) : sayNotCredited(error)),
  });
}
