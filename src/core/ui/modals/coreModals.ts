/*
 * Maps the names of shared modals to functions that load their components. Each value wraps a
 * dynamic import, so a modal's module is requested when its function is called, not when this map
 * is imported. `satisfies` checks the map against `Feature['modals']` but keeps its exact type.
 */
import type { Feature } from '@/core/feature';
import { ModalName } from './modalNames';

/** The modals that belong to no feature. */
export const coreModals = {
  [ModalName.MY_ACTION_SHEET]: async () => (await import('./MyActionSheet')).MyActionSheet,
  [ModalName.MY_INPUT_MODAL]: async () => (await import('./MyInputModal')).MyInputModal,
  [ModalName.NUMBER_STEPPER_INPUT_MODAL]: async () =>
    (await import('./NumberStepperInputModal')).NumberStepperInputModal,
  [ModalName.MY_CUSTOM_SUCCESS]: async () => (await import('./MyCustomSuccessModal')).MyCustomSuccessModal,
  [ModalName.MY_DOUBLE_INPUT_MODAL]: async () => (await import('./MyDoubleInputModal')).MyDoubleInputModal,
  [ModalName.PRIMARY_POPUP]: async () => (await import('./MyPrimaryPopup')).MyPrimaryPopup,
  [ModalName.TEXT_POPUP]: async () => (await import('./TextPopUp')).TextPopUp,
  [ModalName.WHEEL_PICKER]: async () => (await import('./WheelPickerModal')).WheelPickerModal,
} satisfies Feature['modals'];
