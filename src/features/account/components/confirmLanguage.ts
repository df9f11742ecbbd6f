import i18n from '@/core/i18n/i18n';
import { showAlertDialog } from '@/core/utils/feedback';

/** A language that one can't read is hard to leave again, so every change is asked about. */
export const confirmLanguage = (onConfirm: () => void) =>
  showAlertDialog({
    message: i18n.t('title_setting_language_confirm'),
    buttons: [
      { text: i18n.t('btn_app_cancel'), style: 'cancel' },
      { text: i18n.t('btn_app_ok'), onPress: onConfirm },
    ],
  });
