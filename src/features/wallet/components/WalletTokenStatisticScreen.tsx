/*
 * Connects the wallet hook to the view: the hook's state goes down, while refreshing and opening
 * the top-up screen come back as callbacks.
 */
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useWalletToken } from '../hooks/useWalletToken';
import { WalletManagerComponent } from './WalletManagerComponent';

/** The wallet's tab of points. */
export function WalletTokenStatisticScreen() {
  // The same fetch serves each refresh, and its promise is deliberately not awaited.
  const { wallet, error, fetchWalletDetail } = useWalletToken();
  return (
    <WalletManagerComponent
      wallet={wallet}
      error={error}
      onRefresh={() => void fetchWalletDetail()}
      goToWalletTopUp={() => navigate(ScreenConstant.WALLET_TOP_UP_SCREEN, { isFromClientWallet: true })}
    />
  );
}
