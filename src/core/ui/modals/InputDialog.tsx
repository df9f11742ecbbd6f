import type { ReactNode } from 'react';
import { MyViewModalContainer } from '../layout/containers';
import { DialogAbsoluteView } from './dialogPieces';
import { Backdrop, ModalFrame } from './ModalFrame';
import type { ModalName } from './modalNames';
import { closeModal } from './modalRegistry';

interface InputDialogProps {
  visible?: boolean;
  /** The modal's registered name, used to close it. */
  name: ModalName;
  label?: string;
  children: ReactNode;
}

/** The frame of all input dialogs. Until something is typed, a tap on the backdrop or the back button closes it. */
export function InputDialog({ visible, name, label, children }: InputDialogProps) {
  const close = () => closeModal(name);
  return (
    <ModalFrame visible={visible} onClose={close} label={label}>
      <DialogAbsoluteView>
        <MyViewModalContainer>
          <Backdrop onPress={close} />
        </MyViewModalContainer>
      </DialogAbsoluteView>
      {children}
    </ModalFrame>
  );
}
