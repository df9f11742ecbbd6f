/*
 * Offers two buttons in a ChoiceDialog, each of which just calls its own callback. Nothing is
 * closed here, so the callbacks have to lead away from the dialog.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { ModalName } from '@/core/ui/modals/modalNames';
import { ChoiceDialog } from './ChoiceDialog';
import { IconLine } from './IconLine';

interface SendContactModalProps {
  visible?: boolean;
  /**
   * Belongs to the button for sending a friend.
   */
  onPressResume: () => void;
  onPressContactList: () => void;
}

/**
 * Adds this dialog's props to the registry's ModalProps under its name, so that code typed by that
 * interface knows which props belong to the modal.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.SEND_CONTACT_MODAL]: SendContactModalProps;
  }
}

/** Asks whether to send a friend or somebody from the phone book. The navigation that follows closes it. */
export function SendContactModal({ visible, onPressResume, onPressContactList }: SendContactModalProps) {
  const { t } = useTranslation();
  return (
    <ChoiceDialog
      visible={visible}
      name={ModalName.SEND_CONTACT_MODAL}
      title={t('title_send_contact_modal_send_contact')}
    >
      <MyTouchableOpacity onPress={() => onPressResume()}>
        <IconLine icon="friends" label={t('btn_send_contact_modal_send_resume')} />
      </MyTouchableOpacity>
      <MyTouchableOpacity onPress={() => onPressContactList()}>
        <IconLine icon="contact" label={t('btn_send_contact_modal_send_contact_list')} />
      </MyTouchableOpacity>
    </ChoiceDialog>
  );
}
