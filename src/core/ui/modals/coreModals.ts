import type { modalList } from '../feedback';
import { ModalName } from './modalNames';
import { MyActionSheet } from './MyActionSheet';
import { MyAlert } from './MyAlert';
import { MyInputModal } from './MyInputModal';
import { NumberStepperInputModal } from './NumberStepperInputModal';
import { WheelPickerModal } from './WheelPickerModal';

/** The modals that belong to no feature. */
export const coreModals: typeof modalList = {
  [ModalName.ALERT]: MyAlert,
  [ModalName.MY_ACTION_SHEET]: MyActionSheet,
  [ModalName.MY_INPUT_MODAL]: MyInputModal,
  [ModalName.NUMBER_STEPPER_INPUT_MODAL]: NumberStepperInputModal,
  [ModalName.WHEEL_PICKER]: WheelPickerModal,
};
