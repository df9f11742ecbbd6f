import { reasonOf } from '@/core/network/failure';
import { walletApi } from '@/core/network/services/laterRegistry';
import { store, useAppSelector } from '@/core/store/store';
import { updateWalletPoint } from '@/core/store/walletSlice';
import { latest } from '@/core/utils/generation';
import { useFocusEffectFetchApi } from '@/core/utils/hooks/useFocusEffectFetchApi';
import { WalletType } from '../constants/walletTypes';
import { getBusinessWalletPoint } from '../data/walletSelectors';

async function fetchBalance(businessId: string) {
  const isWanted = latest(`wallet of ${businessId}`);
  try {
    const request = { business_id: businessId, wallet_type: WalletType.TYPE_BUSINESS };
    const { point } = await walletApi.fetchBusinessWalletDetail(request);
    if (isWanted()) store.dispatch(updateWalletPoint({ businessId, point }));
  } catch (error) {
    console.debug('CheckWallet: the balance stays as it was', reasonOf(error));
  }
}

/** A business's points, fetched whenever the screen gains focus. */
export function useFetchWalletBalance(businessId = '', needFetch = true) {
  const fetchWanted = () => (businessId && needFetch ? void fetchBalance(businessId) : undefined);
  useFocusEffectFetchApi(fetchWanted, [businessId, needFetch]);
  return useAppSelector(getBusinessWalletPoint(businessId));
}
