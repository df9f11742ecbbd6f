import type { modalList } from '../feedback';
import { MyAlert } from './MyAlert';
import { ModalName } from './modalNames';

/** The modals that belong to no feature. */
export const coreModals: typeof modalList = {
  [ModalName.ALERT]: MyAlert,
};
