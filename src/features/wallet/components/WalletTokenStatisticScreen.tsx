import { useIsFocused } from '@react-navigation/core';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { EmitEventConstant } from '@/core/utils/emitter';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { useWalletToken } from '../hooks/useWalletToken';
import { WalletManagerComponent } from './WalletManagerComponent';

/** The wallet's tab of points. */
export function WalletTokenStatisticScreen() {
  const { wallet, error, fetchWalletDetail } = useWalletToken();
  const isFocused = useIsFocused();
  // Coming back from another screen fetches anyway, and the whole history is long.
  useEmitter(EmitEventConstant.REFRESH_WALLET, () => (isFocused ? void fetchWalletDetail() : undefined));
  return (
    <WalletManagerComponent
      wallet={wallet}
      error={error}
      onRefresh={() => void fetchWalletDetail()}
      goToWalletTopUp={() => navigate(ScreenConstant.WALLET_TOP_UP_SCREEN, { isFromClientWallet: true })}
    />
  );
}
