import { useRef } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { backButton } from '@/core/platform/backButton';
import { showAlertTimeView } from '@/core/utils/feedback';
import { useBackHandlerWhenFocused } from '@/core/utils/hooks/useBackHandlerWhenFocused';

const SECOND_PRESS_WITHIN = 2000;

/** Press back twice to exit: the first press shows a hint, a second one soon after exits. */
export function useLeaveTwice() {
  const { t } = useTranslation();
  const lastPress = useRef(0);

  useBackHandlerWhenFocused(() => {
    // A browser goes to the page before this one instead.
    if (Date.now() - lastPress.current < SECOND_PRESS_WITHIN) return backButton.exitApp();
    lastPress.current = Date.now();
    const text = t('msg_app_back_to_exit');
    if (!backButton.showSystemToast(text)) showAlertTimeView(text);
    return true;
  });
}
