/*
 * Lists the modals of the catalogue by name, each with a function that imports its module when
 * called and resolves to the component, so a modal's code is not loaded before it is wanted.
 * `satisfies` checks the shape but keeps the exact keys in the type.
 */
import type { Feature } from '@/core/feature';
import { ModalName } from '@/core/ui/modals/modalNames';

export const catalogueFeature = {
  modals: {
    [ModalName.ADMIN_VOUCHER_DETAIL]: async () =>
      (await import('./components/VoucherDetailScreen')).VoucherDetailScreen,
    [ModalName.REWARD_DETAIL]: async () => (await import('./components/RewardDetailModel')).RewardDetailModel,
    [ModalName.CHOOSE_STAMP_REWARD_MODAL]: async () =>
      (await import('./components/ChooseStampRewardModal')).ChooseStampRewardModal,
    [ModalName.STAMP_POPUP]: async () => (await import('./components/StampPopupModal')).StampPopupModal,
    // This and the next two import the same module, which is evaluated once and then reused.
    [ModalName.CREATE_GROUP_MODAL]: async () => (await import('./components/menuDialogs')).CreateGroupModal,
    [ModalName.CREATE_GROUP_MENU_MODAL]: async () => (await import('./components/menuDialogs')).CreateGroupMenuModal,
    [ModalName.CREATE_OPTION_MENU_MODAL]: async () => (await import('./components/menuDialogs')).CreateOptionMenuModal,
  },
} satisfies Feature;
