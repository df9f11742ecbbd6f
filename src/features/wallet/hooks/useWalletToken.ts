import { useState } from 'react';
import type { PointWalletAnswer } from '@/core/network/answers/wallet';
import { asFailure } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { getUid } from '@/core/storage/signInKeys';
import { AnswerOrder } from '@/core/utils/answerOrder';
import { EmitEventConstant } from '@/core/utils/emitter';
import { hideLoading, showLoading } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { DEFAULT_PAGE_COUNT_ALL } from '@/core/utils/globalVariable';
import { useConst } from '@/core/utils/hooks/useConst';
import { useEventCount } from '@/core/utils/hooks/useEmitter';
import { useFocusEffectFetchApi } from '@/core/utils/hooks/useFocusEffectFetchApi';
import { withKnownHistory } from '../functions/withKnownHistory';

/**
 * The person's point wallet, fetched whenever the screen gains focus or the wallet changes. Without `includeHistory`, only
 * its balance when the screen gains focus: it stands in a form, which the overlay would interrupt.
 */
export function useWalletToken(uid = getUid(), includeHistory = true) {
  const [wallet, setWallet] = useState<PointWalletAnswer>();
  const [error, setError] = useState<string>();
  const order = useConst(() => new AnswerOrder());

  async function fetchWalletDetail() {
    const askedAt = order.ask();
    const isSignedIn = latest();
    showLoading();
    try {
      const request = { uid, include_history: includeHistory, page_count: DEFAULT_PAGE_COUNT_ALL };
      const answer = await socialApi.fetchWalletDetail(request);
      // An earlier request may still bring the balance from before a purchase.
      if (isSignedIn() && order.isLast(askedAt)) {
        setWallet(known => withKnownHistory(answer, known));
        setError(undefined);
      }
    } catch (failure) {
      if (isSignedIn() && order.isLast(askedAt)) setError(asFailure(failure).message);
    }
    if (order.isLast(askedAt)) hideLoading();
  }

  const changes = useEventCount(includeHistory ? EmitEventConstant.REFRESH_WALLET : undefined);
  useFocusEffectFetchApi(fetchWalletDetail, [uid, includeHistory, changes]);
  return { wallet, walletToken: wallet?.wallet, error, fetchWalletDetail };
}
