import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { ModalName } from '@/core/ui/modals/modalNames';

export const bankAccountsFeature = {
  memberScreens: {
    [ScreenConstant.CHOOSE_ACCOUNT_SETTLEMENT_SCREEN]: async () =>
      (await import('./screens/ChooseAccountSettlementScreen')).ChooseAccountSettlementScreen,
    [ScreenConstant.ACCOUNT_SETTLEMENT_SCREEN]: async () =>
      (await import('./screens/AccountSettlementScreen')).AccountSettlementScreen,
  },
  modals: {
    [ModalName.CHOOSE_SETTLEMENT_ACCOUNT_MODAL]: async () =>
      (await import('./components/ChooseSettlementAccountModal')).ChooseSettlementAccountModal,
  },
} satisfies Feature;
