import i18n from '@/core/i18n/i18n';
import { showAlertDialog } from '@/core/utils/feedback';
import { goBack } from './navigation';

/** Asks for confirmation before discarding unsaved input. */
export function showAlertDiscardAnyChanges(discard: () => void = goBack) {
  showAlertDialog({
    title: i18n.t('title_app_discard_any_changes'),
    message: i18n.t('msg_app_discard_any_changes'),
    buttons: [
      { text: i18n.t('btn_alert_dialog_cancel'), style: 'cancel' },
      { text: i18n.t('btn_alert_dialog_ok'), onPress: () => discard() },
    ],
  });
}

/** A form's back-button handler. Always returns true, to consume the press. */
export function handleDiscardEditingPress(hasChanges: boolean, discard: () => void = goBack): true {
  if (hasChanges) showAlertDiscardAnyChanges(discard);
  else discard();
  return true;
}
