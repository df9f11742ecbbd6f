import { useTranslation } from '@/core/i18n/useTranslation';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { emptyPictures } from '../pictures/emptyPictures';
import { Invitation } from './Invitation';

const Lock = emptyPictures.noPermission;

/** What a guest finds where an account is needed. Signing in leads back to the same screen. */
export function SignInNeeded() {
  const { t } = useTranslation();
  return (
    <Invitation
      text={t('error_app_respond_code_401')}
      button={t('btn_login')}
      onPress={() => requireLoginAndRun(() => {})}
    >
      <Lock />
    </Invitation>
  );
}
