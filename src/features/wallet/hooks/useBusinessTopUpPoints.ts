import type { BusinessDepositAnswer } from '@/core/network/answers/wallet';
import { asFailure } from '@/core/network/failure';
import type { BusinessDeposit } from '@/core/network/services/wallet';
import { useAppDispatch } from '@/core/store/store';
import { hideLoading, showError, showLoading } from '@/core/utils/feedback';
import { businessWalletTopUpPoints } from '../data/workers';

/** `onDone` gets the answer, or nothing after a failure. */
export function useBusinessTopUpPoints(onDone: (answer?: BusinessDepositAnswer) => void) {
  const dispatch = useAppDispatch();
  const callback = {
    onStart: showLoading,
    onSuccess(answer: BusinessDepositAnswer) {
      onDone(answer);
      hideLoading();
    },
    onFailure(error: unknown) {
      hideLoading();
      onDone();
      showError(asFailure(error).message);
    },
  };
  return {
    requestAdminTopUpsPoints: (request: BusinessDeposit) =>
      void dispatch(businessWalletTopUpPoints({ request, callback })),
  };
}
