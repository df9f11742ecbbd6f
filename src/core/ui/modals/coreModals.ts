import { ModalName } from './modalNames';
import type { modalList } from './modalRegistry';
import { MyActionSheet } from './MyActionSheet';
import { MyAlert } from './MyAlert';
import { MyCustomSuccessModal } from './MyCustomSuccessModal';
import { MyDoubleInputModal } from './MyDoubleInputModal';
import { MyInputModal } from './MyInputModal';
import { MyPrimaryPopup } from './MyPrimaryPopup';
import { NumberStepperInputModal } from './NumberStepperInputModal';
import { TextPopUp } from './TextPopUp';
import { WheelPickerModal } from './WheelPickerModal';

/** The modals that belong to no feature. */
export const coreModals: typeof modalList = {
  [ModalName.ALERT]: MyAlert,
  [ModalName.MY_ACTION_SHEET]: MyActionSheet,
  [ModalName.MY_INPUT_MODAL]: MyInputModal,
  [ModalName.NUMBER_STEPPER_INPUT_MODAL]: NumberStepperInputModal,
  [ModalName.MY_CUSTOM_SUCCESS]: MyCustomSuccessModal,
  [ModalName.MY_DOUBLE_INPUT_MODAL]: MyDoubleInputModal,
  [ModalName.PRIMARY_POPUP]: MyPrimaryPopup,
  [ModalName.TEXT_POPUP]: TextPopUp,
  [ModalName.WHEEL_PICKER]: WheelPickerModal,
};
