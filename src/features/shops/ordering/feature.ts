/*
 * Ties the modal names of ordering to loaders, so that a modal's component is imported when its
 * loader is called and not together with this table.
 */
import type { Feature } from '@/core/feature';
import { ModalName } from '@/core/ui/modals/modalNames';

/**
 * `satisfies` checks the object against Feature but keeps its own narrower type, so the exact
 * modal names remain known to whoever imports it.
 */
export const orderingFeature = {
  modals: {
    // import() yields the whole module, so each loader picks the component out by its export name.
    // The paths are written out as literals because bundlers have to find them without running the
    // code.
    [ModalName.CLIENT_CART_DETAIL]: async () =>
      (await import('./components/cart/ClientCartDetailModal')).ClientCartDetailModal,
    [ModalName.KIOSK_ORDER]: async () => (await import('./components/cart/KioskOrderPopup')).KioskOrderPopup,
    [ModalName.KIOSK_CHOOSE_BOOKING_MODAL]: async () =>
      (await import('./components/cart/KioskChooseBookingModal')).KioskChooseBookingModal,
    // handleBenefitMenuQr opens this one with the menu and a callback that receives the chosen
    // options, so the component's props have to fit that call.
    [ModalName.CLIENT_CHOOSE_MENU_OPTION_MODAL]: async () =>
      (await import('./components/menu/ClientChooseMenuOptionModal')).ClientChooseMenuOptionModal,
    [ModalName.CLIENT_EDIT_MENU_SIZE_MODAL]: async () =>
      (await import('./components/menu/ClientEditMenuSizeModal')).ClientEditMenuSizeModal,
    [ModalName.FREE_UTILITY_MENU_MODAL]: async () =>
      (await import('./components/menu/FreeUtilityMenuModal')).FreeUtilityMenuModal,
    [ModalName.BOOKING_REQUEST_MODAL]: async () =>
      (await import('./components/BookingRequestModal')).BookingRequestModal,
    [ModalName.INPUT_PASSWORD_MODAL]: async () =>
      (await import('./components/tabletPin/InputPasswordModal')).InputPasswordModal,
    [ModalName.PERSON_AMOUNT_MODAL]: async () =>
      (await import('./components/booking/PersonAmountModal')).PersonAmountModal,
    [ModalName.HOTEL_ROOM_LIST_MODAL]: async () =>
      (await import('./components/booking/HotelRoomListModal')).HotelRoomListModal,
    [ModalName.HOTEL_ROOM_TYPE_LIST_MODAL]: async () =>
      (await import('./components/booking/HotelRoomTypeModal')).HotelRoomTypeModal,
    [ModalName.CANCEL_BILL_REASON_MODAL]: async () =>
      (await import('./components/bills/BillCancelReasonModal')).BillCancelReasonModal,
    [ModalName.REVENUE_OTHER_CURRENCY_MODAL]: async () =>
      (await import('./components/bills/RevenueOtherCurrencyModal')).RevenueOtherCurrencyModal,
    [ModalName.DEPOSIT_WARNING_MODAL]: async () =>
      (await import('./components/bills/DepositWarningModal')).DepositWarningModal,
  },
} satisfies Feature;
