import type { Translate } from '@/core/i18n/i18n';
import { showAlertDialog } from '@/core/utils/feedback';

/** Says that an item is longer than the period in which it repeats. */
export const showInvalidVereriziRepeat = (t: Translate) =>
  showAlertDialog({
    title: t('title_create_vererizi_repeat'),
    message: t('title_vererizi_create_repeat_error_description'),
    buttons: [{ text: t('btn_app_ok'), style: 'default' }],
  });
