/*
 * Lets a person choose a new password at the end of the forgotten-password flow. The route brings
 * the sign-in answer and perhaps the account's number or address; the form checks the two password
 * fields, then dispatches `setupPassword` with the password, that answer and the account. The
 * header's left button calls `leaveForMain`. When the form unmounts, `setTokenTemp` is called
 * without a value, so the temporary token doesn't outlast the form.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import { leaveForMain } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { SignInAnswer } from '@/core/network/answers/account';
import { setTokenTemp } from '@/core/storage/signInKeys';
import { useAppDispatch } from '@/core/store/store';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { CredentialsForm } from '@/core/ui/inputs/CredentialsForm';
import { HiddenUserName } from '@/core/ui/inputs/HiddenUserName';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyKeyboardAvoidingView } from '@/core/ui/layout/formBodies';
import { Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useUnMount } from '@/core/utils/hooks/useUnMount';
import { NewPasswordFields } from '../components/formFields';
import { setupPassword } from '../data/accountActions';
import { yupConfirmPasswordSetting, yupPasswordSetting } from '../functions/passwordRules';
import { userNameOf } from '../functions/phoneField';
import { useAccountRequests } from '../hooks/useAccountRequests';

/**
 * Serves both as the route's parameters and as the props of the form, because the screen spreads
 * the one into the other. A new field therefore reaches the form without further wiring.
 */
interface ResetPasswordParams {
  data: SignInAnswer;
  /** The number or address of the account. Also lets a password manager update the right one. */
  phone?: string;
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.RESET_PWD]: ResetPasswordParams;
  }
}

/**
 * Kept apart from the screen so that its hooks, the unmount clean-up among them, start once `data`
 * is there.
 */
function ResetPasswordForm({ data, phone }: ResetPasswordParams) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const dispatch = useAppDispatch();
  const errorMessage = useAccountRequests();
  const form = useCheckedForm(
    { password: '', confirmPassword: '' },
    { password: yupPasswordSetting(), confirmPassword: yupConfirmPasswordSetting() },
    { isPassing: true },
  );

  // Whoever gives up must not leave the way into the account open.
  useUnMount(() => setTokenTemp());

  // `confirmPassword` serves the rules and isn't passed on. `phone` travels as `account` and is
  // undefined when the route had none.
  const submit = () => form.submit(({ password }) => dispatch(setupPassword({ password, data, account: phone })));

  // The hidden user name sits in the same credentials form as the new password, which ties the two
  // together for a password manager.
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader title={t('title_reset_password')} onLeftPress={leaveForMain} />
      <MyKeyboardAvoidingView>
        <CredentialsForm onSubmit={submit}>
          <HiddenUserName value={userNameOf(phone)} />
          <NewPasswordFields
            form={form}
            label={t('title_reset_password_new_password')}
            placeholder={t('hint_reset_password_new_password')}
            confirmLabel={t('title_reset_password_new_confirm_password')}
            confirmPlaceholder={t('hint_reset_password_new_confirm_password')}
            isRequired={false}
            onSubmit={submit}
          />
        </CredentialsForm>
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

/** The end of a forgotten password: a new one, which signs the person in. */
export function ResetPasswordScreen() {
  // Naming 'data' asks for parameters that contain it. The result may be empty, and then the
  // screen renders nothing instead of a form that couldn't complete.
  const params = useRouteParams(ScreenConstant.RESET_PWD, 'data');
  return params && <ResetPasswordForm {...params} />;
}
