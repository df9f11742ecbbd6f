import { useTranslation } from '@/core/i18n/useTranslation';
import { PasswordField } from '@/core/ui/inputs/PasswordField';
import type { TextInputViewProps } from '@/core/ui/inputs/TextInputView';
import { PasswordCondition } from './PasswordCondition';

interface PresentPasswordProps extends TextInputViewProps {
  isInValid: boolean;
}

/** Asks for the password that the account has now, before something important is changed. */
export function PresentPassword({ isInValid, ...props }: PresentPasswordProps) {
  const { t } = useTranslation();
  return (
    <>
      <PasswordField label={t('title_login_password')} placeholder={t('hint_login_password')} {...props} />
      <PasswordCondition isInValid={isInValid} />
    </>
  );
}
