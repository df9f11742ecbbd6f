/*
 * Describes the wallet to the app: its screens, what is set up at the start and what is loaded
 * later. Screens and later parts sit behind dynamic imports, so their modules are not loaded along
 * with this one.
 */
import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { store } from '@/core/store/store';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { registerBusinessCurrency } from '@/core/utils/number';

export const walletFeature = {
  memberScreens: {
    [ScreenConstant.WALLET_MANAGER_SCREEN]: async () =>
      (await import('./screens/WalletManagerScreen')).WalletManagerScreen,
    [ScreenConstant.WALLET_TOKEN_TRANSACTION_DETAIL_SCREEN]: async () =>
      (await import('./screens/WalletTokenTransactionDetailScreen')).WalletTokenTransactionDetailScreen,
    [ScreenConstant.WALLET_TOP_UP_SCREEN]: async () => (await import('./screens/WalletTopUpScreen')).WalletTopUpScreen,
  },
  atStart: { setUp: () => registerBusinessCurrency(businessId => store.getState().wallet.currency[businessId]) },
  // The function for sign-out is handed over here, not called. Until it has run, a sign-out
  // doesn't delete the payment method through it.
  later: async () => ({
    watchers: (await import('./data/workers')).walletWatchers,
    setUp: (await import('./data/paymentMethod')).forgetPaymentMethodAtSignOut,
    // For a wallet that was opened while the device was offline.
    catchUp: () => myEmitter.emit(EmitEventConstant.REFRESH_WALLET, {}),
  }),
} satisfies Feature;
