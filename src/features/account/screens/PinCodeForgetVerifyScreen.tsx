/*
 * Asks for the account's password and hands it to pinCodeForgot, whose hook has been given the
 * kind of PIN setup from the route. The keyboard's submit key and the button share one submit,
 * which goes through the form. Once the screen is mounted, the field gets the focus as soon as it
 * exists.
 */
import { useEffect, useRef } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { PinCodeSetupType } from '@/core/navigation/pinCodeSetupType';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { FieldError } from '@/core/ui/forms/FieldError';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { PasswordField } from '@/core/ui/inputs/PasswordField';
import type { TextInputHandle } from '@/core/ui/inputs/TextInputView';
import { FormScreen } from '@/core/ui/layout/TitledScreen';
import { Spacing } from '@/core/ui/sizes';
import { runWithoutBlock, waitForConditionWithTimeout } from '@/core/utils/timing';
import { yupPasswordRequired } from '../functions/passwordRules';
import { usePinCodeForgot } from '../hooks/usePinCode';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    /**
     * Optional, because the security menu opens this screen with an empty object; the hook then
     * gets undefined.
     */
    [ScreenConstant.CLIENT_PINCODE_FORGET_VERIFY_SCREEN]: { screenType?: PinCodeSetupType };
  }
}

/** Somebody who has forgotten the PIN proves with the account's password who they are. */
export function PinCodeForgetVerifyScreen() {
  const { screenType } = useRouteParams(ScreenConstant.CLIENT_PINCODE_FORGET_VERIFY_SCREEN);
  const { t } = useTranslation();
  const { pinCodeForgot } = usePinCodeForgot(screenType);
  const input = useRef<TextInputHandle>(null);
  // Whether it is the right one is for the server to say: a password may be older than today's rule for new ones.
  const form = useCheckedForm({ password: '' }, { password: yupPasswordRequired() }, { isPassing: true });
  // The button is disabled while the password is empty, but the keyboard's submit key isn't. That
  // way in depends on the form's own rule for an empty field.
  const submit = () => form.submit(({ password }) => pinCodeForgot(password));

  // The keyboard would make the opening of the screen stutter.
  useEffect(() => {
    runWithoutBlock(() => {
      // Waits until the ref is filled, since focusing earlier would do nothing. If the wait fails,
      // the empty second handler takes the rejection, and the field merely stays without focus.
      // The ?. covers a screen that has been closed in the meantime, when the ref is null again.
      waitForConditionWithTimeout(() => input.current !== null, 2000, 200).then(
        () => input.current?.focus(),
        () => {},
      );
    });
  }, []);

  return (
    <FormScreen title={t('title_client_pin_code_forget')}>
      <PasswordField
        ref={input}
        label={t('title_client_pin_code_setup_forget_password')}
        placeholder={t('hint_client_pin_code_setup_forget_password')}
        {...form.field('password')}
        onSubmitEditing={submit}
      />
      <FieldError text={form.errorOf('password')} />
      <MyPrimaryButton
        hasMargin
        title={t('btn_client_pin_code_setup_continue')}
        disable={!form.values.password}
        onPress={submit}
        style={{ marginTop: Spacing.xsl }}
      />
    </FormScreen>
  );
}
