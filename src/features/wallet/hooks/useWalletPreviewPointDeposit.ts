import { useState } from 'react';
import type { PointDepositPreview } from '@/core/network/answers/wallet';
import { asFailure } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { AnswerOrder } from '@/core/utils/answerOrder';
import { EmitEventConstant } from '@/core/utils/emitter';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { useConst } from '@/core/utils/hooks/useConst';
import { useEventCount } from '@/core/utils/hooks/useEmitter';
import { useFocusEffectFetchApi } from '@/core/utils/hooks/useFocusEffectFetchApi';

/** The packs of points that can be bought, and the balance. */
export function useWalletPreviewPointDeposit() {
  const [previewDeposit, setPreviewDeposit] = useState<PointDepositPreview>();
  /** Why the latest state couldn't be fetched. */
  const [error, setError] = useState<string>();
  const order = useConst(() => new AnswerOrder());

  async function fetchWalletPreviewPointDeposit() {
    const askedAt = order.ask();
    const isSignedIn = latest();
    const isWanted = () => isSignedIn() && order.isLast(askedAt);
    try {
      const answer = await socialApi.fetchWalletDepositToken();
      if (!isWanted()) return;
      setPreviewDeposit(answer);
      setError(undefined);
    } catch (failure) {
      if (!isWanted()) return;
      const { message } = asFailure(failure);
      setError(message);
      showError(message);
    }
  }

  useFocusEffectFetchApi(fetchWalletPreviewPointDeposit, [useEventCount(EmitEventConstant.REFRESH_WALLET)]);
  return { previewDeposit, error, fetchWalletPreviewPointDeposit };
}
