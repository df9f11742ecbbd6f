import { asFailure } from '@/core/network/failure';
import { orderApi } from '@/core/network/services/laterRegistry';
import { showFormError } from '@/core/utils/actions/underOverlay';

/** `onDone` gets the answer, or nothing when the order could not be cancelled. */
export const useOrderCancel = (onDone?: (answer?: unknown) => void) => ({
  async orderCancel(request: { order_id: string; reason: string }): Promise<void> {
    try {
      onDone?.(await orderApi.orderCancel(request));
    } catch (error) {
      onDone?.();
      // The dialog has closed by now, so also a failed connection must be told: it would pass for a success.
      showFormError(asFailure(error).message);
    }
  },
});
