import { useRoute } from '@react-navigation/native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { SignInAnswer } from '@/core/network/answers/account';
import { setTokenTemp } from '@/core/storage/signInKeys';
import { useAppDispatch } from '@/core/store/store';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyKeyboardAvoidingView } from '@/core/ui/layout/formBodies';
import { Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useUnMount } from '@/core/utils/hooks/useUnMount';
import { NewPasswordFields } from '../components/formFields';
import { setupPassword } from '../data/accountActions';
import { leaveForMain } from '../functions/leaveForMain';
import { yupConfirmPasswordSetting, yupPasswordSetting } from '../functions/passwordRules';
import { useAccountRequests } from '../hooks/useAccountRequests';

/** The end of a forgotten password: a new one, which signs the person in. */
export function ResetPasswordScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { data } = useRoute().params as { data: SignInAnswer };
  const dispatch = useAppDispatch();
  const errorMessage = useAccountRequests();
  const form = useCheckedForm(
    { password: '', confirmPassword: '' },
    { password: yupPasswordSetting(), confirmPassword: yupConfirmPasswordSetting() },
  );

  // Whoever gives up must not leave the way into the account open.
  useUnMount(() => setTokenTemp());

  const submit = () => form.submit(({ password }) => dispatch(setupPassword({ password, data })));

  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader title={t('title_reset_password')} onLeftPress={leaveForMain} />
      <MyKeyboardAvoidingView>
        <NewPasswordFields
          form={form}
          label={t('title_reset_password_new_password')}
          placeholder={t('hint_reset_password_new_password')}
          confirmLabel={t('title_reset_password_new_confirm_password')}
          confirmPlaceholder={t('hint_reset_password_new_confirm_password')}
          isRequired={false}
          onSubmit={submit}
        />
        <MyPrimaryButton
          hasMargin
          title={t('btn_reset_password_confirm')}
          errorMessage={errorMessage}
          onPress={submit}
          style={{ marginTop: Spacing.xsl }}
        />
      </MyKeyboardAvoidingView>
    </MySafeAreaView>
  );
}
