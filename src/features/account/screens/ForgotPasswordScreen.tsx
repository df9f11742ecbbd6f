/*
 * Starts the recovery of a forgotten password. The person enters a phone number or an e-mail
 * address in one field and a name in another; on submit the kind of target decides the channel,
 * and forgotPassword gets target, name and channel. The form can start with a number carried over
 * by the route. Each time the screen gains focus, logoutFirebase runs.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { FieldError } from '@/core/ui/forms/FieldError';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MyKeyboardAwareScrollView } from '@/core/ui/layout/MyKeyboardAwareScrollView';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { Spacing } from '@/core/ui/sizes';
import { MyTextSm, MyTextSmGray } from '@/core/ui/text/textVariants';
import { yupRequired } from '@/core/utils/formRules';
import { getCorrectPhone } from '@/core/utils/phone';
import { MyPhoneEmailInput } from '../components/MyPhoneEmailInput';
import { SupportPanel } from '../components/SupportPanel';
import { VerifyCodeChannel } from '../constants/accountTypes';
import { logoutFirebase } from '../data/logout';
import type { NumberRoute } from '../functions/codeRoute';
import { isAddress } from '../functions/emailRule';
import { useAccountRequests } from '../hooks/useAccountRequests';
import { useForgotPassword } from '../hooks/useCodeFlows';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.FORGOT_PWD]: NumberRoute;
  }
}

/** Finds the account by its number or address and its name, and has a code sent there. */
export function ForgotPasswordScreen() {
  const { t } = useTranslation();
  // The route may leave out either value; the defaults turn a missing one into '', so the form
  // starts with strings.
  const { phoneCode = '', phoneNumber = '' } = useRouteParams(ScreenConstant.FORGOT_PWD);
  const { forgotPassword } = useForgotPassword();
  const errorMessage = useAccountRequests();
  // start puts the route's code and number in place of the empty values, while name stays empty.
  // The target is only required to be there, since the one field takes numbers and addresses
  // alike, and phoneCode has no rule because an address does without it.
  const form = useCheckedForm(
    { phoneCode: '', target: '', name: '' },
    {
      target: yupRequired('invalid_user_edit_phone_or_email_required'),
      name: yupRequired('invalid_user_edit_fullname_required'),
    },
    { start: { phoneCode, target: phoneNumber }, isPassing: true },
  );

  // useFocusEffect runs its callback on focus and again whenever a different function is passed
  // while the screen is focused. useCallback with an empty list keeps it the same function;
  // without it logoutFirebase would run again after each render, such as the one a typed letter
  // causes.
  useFocusEffect(useCallback(() => logoutFirebase(), []));

  const onForgotPasswordV2 = () =>
    form.submit(values => {
      // Trimming comes first, so spaces around the entry neither affect isAddress nor reach the
      // request.
      const [target, name] = [values.target.trim(), values.name.trim()];
      // An address goes out as typed, with the EMAIL channel, and the phone code is ignored.
      // Anything else is taken for a phone number, combined with the chosen code by
      // getCorrectPhone and sent with the PHONE channel.
      return isAddress(target)
        ? forgotPassword(target, name, VerifyCodeChannel.EMAIL)
        : forgotPassword(getCorrectPhone(values.phoneCode, target), name, VerifyCodeChannel.PHONE);
    });

  return (
    <TitledScreen title={t('title_forgot_password')}>
      <MyKeyboardAwareScrollView contentContainerStyle={styles.body}>
        <MyTextSm enableScaleFont style={styles.description}>
          {t('title_forgot_password_desc')}
        </MyTextSm>
        <MyPhoneEmailInput
          label={t('title_forgot_password_phone_number')}
          placeholder={t('hint_forgot_password_phone_number')}
          isRequired
          phoneCode={form.values.phoneCode}
          onPhoneCodeChanged={form.change('phoneCode')}
          {...form.field('target')}
        />
        <FieldError text={form.errorOf('target')} />
        <TextInputView
          label={t('title_user_edit_fullname')}
          placeholder={t('hint_user_edit_fullname')}
          isRequired
          onSubmitEditing={onForgotPasswordV2}
          value={form.values.name}
          onTextChanged={form.change('name')}
          error={form.errorOf('name')}
        />
        <FieldError text={form.errorOf('name')} />
        <MyPrimaryButton
          hasMargin
          title={t('btn_forgot_password_send_code')}
          errorMessage={errorMessage}
          onPress={onForgotPasswordV2}
          style={styles.button}
        />
        <MyTextSmGray style={styles.or}>{t('title_forgot_password_or')}</MyTextSmGray>
        <SupportPanel />
      </MyKeyboardAwareScrollView>
    </TitledScreen>
  );
}

const styles = StyleSheet.create({
  body: { paddingBottom: Spacing.xsl },
  description: { margin: Spacing.md, marginBottom: 0 },
  button: { marginTop: Spacing.xl },
  or: { textAlign: 'center', marginTop: Spacing.smd, marginBottom: Spacing.smd },
});
