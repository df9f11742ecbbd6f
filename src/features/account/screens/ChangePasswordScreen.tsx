/*
 * Replaces the password of the account after asking for the old one. On submit the form hands over
 * the typed values, createPassword turns both passwords into what is sent, and changePassword is
 * dispatched with a callback for each outcome. Success shows a message and leaves the screen;
 * failure shows the error and keeps the person on the form. The message from useAccountRequests is
 * handed to the button.
 */
import { getOwnPhone } from '@/core/i18n/ownPhone';
import { useTranslation } from '@/core/i18n/useTranslation';
import { canGoBack, goBack, navigate } from '@/core/navigation/navigation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { asFailure } from '@/core/network/failure';
import { getSalt } from '@/core/storage/signInKeys';
import { useAppDispatch } from '@/core/store/store';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { FieldError } from '@/core/ui/forms/FieldError';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { CredentialsForm } from '@/core/ui/inputs/CredentialsForm';
import { HiddenUserName } from '@/core/ui/inputs/HiddenUserName';
import { PasswordField } from '@/core/ui/inputs/PasswordField';
import { FormScreen } from '@/core/ui/layout/TitledScreen';
import { Spacing } from '@/core/ui/sizes';
import { showError, showSuccess } from '@/core/utils/feedback';
import { createPassword } from '@/core/utils/passwordHash';
import { PasswordCondition } from '../components/PasswordCondition';
import { changePassword } from '../data/accountActions';
import { yupConfirmPasswordSetting, yupPasswordSetting } from '../functions/passwordRules';
import { userNameOf } from '../functions/phoneField';
import { useAccountRequests } from '../hooks/useAccountRequests';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CHANGE_PASSWORD]: NoParams;
  }
}

export function ChangePasswordScreen() {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const errorMessage = useAccountRequests();
  // confirmPassword is there for the check alone: submit takes just oldPassword and password from
  // the values, so the repeated entry is not sent.
  const form = useCheckedForm(
    { oldPassword: '', password: '', confirmPassword: '' },
    {
      oldPassword: yupPasswordSetting(),
      password: yupPasswordSetting(),
      confirmPassword: yupConfirmPasswordSetting(),
    },
    { isPassing: true },
  );

  // When there is no earlier screen to return to, MAIN is opened, so the person does not stay on a
  // form that is done with.
  const leave = () => {
    showSuccess(t('msg_change_password_completed'));
    if (canGoBack()) goBack();
    else navigate(ScreenConstant.MAIN);
  };

  const submit = () =>
    form.submit(({ oldPassword, password }) => {
      // One salt, read at the moment of sending, serves both passwords. With a different salt for
      // each call, the old and the new value would no longer be made in the same way.
      const salt = getSalt();
      dispatch(
        changePassword({
          password: createPassword(oldPassword, salt),
          newPassword: createPassword(password, salt),
          callback: { onSuccess: leave, onFailure: error => showError(asFailure(error).message) },
        }),
      );
    });

  // The value new-password on the last two fields tells a password manager to offer or store a new
  // password there, not to fill in the present one. HiddenUserName gives the form an account name,
  // taken from the person's own phone number, to go with the password fields.
  return (
    <FormScreen title={t('title_change_password')}>
      <CredentialsForm onSubmit={submit}>
        <HiddenUserName value={userNameOf(getOwnPhone())} />
        <PasswordField
          label={t('title_change_password_old_password')}
          placeholder={t('hint_change_password_old_password')}
          {...form.field('oldPassword')}
        />
        <FieldError text={form.errorOf('oldPassword')} />
        <PasswordField
          autoComplete="new-password"
          label={t('title_change_password_new_password')}
          placeholder={t('hint_change_password_new_password')}
          {...form.field('password')}
        />
        <PasswordCondition isInValid={Boolean(form.errorOf('password'))} />
        <PasswordField
          autoComplete="new-password"
          label={t('title_change_password_confirm_password')}
          placeholder={t('hint_change_password_confirm_password')}
          onSubmitEditing={submit}
          {...form.field('confirmPassword')}
        />
        <FieldError text={form.errorOf('confirmPassword')} />
      </CredentialsForm>
      <MyPrimaryButton
        hasMargin
        title={t('btn_change_password_confirm')}
        errorMessage={errorMessage}
        onPress={submit}
        style={{ marginTop: Spacing.xsl }}
      />
    </FormScreen>
  );
}
