/*
 * Shows the sign-up form and hands what was typed to `register`. The phone code and number come
 * from the route and prefill the form; the name and both passwords start empty. The header action,
 * the main button and the credentials form share one `submit`, which goes through the checked form
 * and then builds a single request from its values and the referral. A message about the name
 * stands under its field, while the message from `useAccountRequests` stands at the main button.
 * Each time the screen gains focus, `logoutFirebase` runs, so an earlier phone proof isn't carried
 * into this registration.
 */
import { useFocusEffect } from '@react-navigation/native';
import Check from 'lucide-react-native/icons/check';
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { POLICY_URL, TERMS_URL } from '@/core/network/endpoints';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { FieldError } from '@/core/ui/forms/FieldError';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { CredentialsForm } from '@/core/ui/inputs/CredentialsForm';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyKeyboardAwareScrollView } from '@/core/ui/layout/MyKeyboardAwareScrollView';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { yupRequired } from '@/core/utils/formRules';
import { makeTextLink } from '@/core/utils/markup';
import { getCorrectPhone, yupPhone } from '@/core/utils/phone';
import { NewPasswordFields, UserNameField } from '../components/formFields';
import { PolicyComponent } from '../components/PolicyComponent';
import { logoutFirebase } from '../data/logout';
import type { NumberRoute } from '../functions/codeRoute';
import { yupConfirmPasswordSetting, yupPasswordSetting } from '../functions/passwordRules';
import { useAccountRequests } from '../hooks/useAccountRequests';
import { useRegister } from '../hooks/useCodeFlows';
import { useReferral } from '../hooks/useReferral';

/**
 * Merges one entry into the shared `RouteParams` interface, so `useRouteParams` below knows the
 * shape that belongs to this screen. It is a type declaration and leaves nothing at run time.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.REGISTER]: NumberRoute;
  }
}

export function RegisterScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  // The defaults turn an absent code or number into an empty string, so the form starts with
  // strings in either case.
  const { phoneCode = '', phoneNumber = '' } = useRouteParams(ScreenConstant.REGISTER);
  const { register } = useRegister();
  // Spread last into the request in `submit`, so a key in here would win over `name`, `password`
  // or `account` of the same name.
  const referral = useReferral();
  const errorMessage = useAccountRequests();
  // The first object holds the empty values, the second the rules by field name, and `start` the
  // number from the route. `phoneCode` has no rule of its own here; it matters once `submit` joins
  // it with the number.
  const form = useCheckedForm(
    { name: '', phoneCode: '', phoneNumber: '', password: '', confirmPassword: '' },
    {
      name: yupRequired('invalid_register_fullname_required'),
      phoneNumber: yupPhone(),
      password: yupPasswordSetting(),
      confirmPassword: yupConfirmPasswordSetting(),
    },
    { start: { phoneCode, phoneNumber }, isPassing: true },
  );

  // Somebody who proved another number before must not have it taken for this one.
  useFocusEffect(useCallback(() => logoutFirebase(), []));

  // The rest pattern leaves `confirmPassword` in `number` next to the phone fields, but only the
  // code and the number are read from there, so the repeated password isn't sent. The name loses
  // its outer spaces alone: ' Ann Lee ' goes out as 'Ann Lee'.
  const submit = () =>
    form.submit(({ name, password, ...number }) =>
      register({
        name: name.trim(),
        password,
        account: getCorrectPhone(number.phoneCode, number.phoneNumber),
        ...referral,
      }),
    );

  // The order of the arguments matters: the link to the terms is filled in first, the one to the
  // policy second. A translation of the sentence has to fit that order.
  const terms = t('title_register_policy_confirm').format(
    makeTextLink(t('btn_register_policy_terms'), TERMS_URL),
    makeTextLink(t('btn_register_policy'), POLICY_URL),
  );

  // The policy line and the main button are siblings of the scroll view, not children, so they
  // stay in place while the fields scroll.
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader
        title={t('title_register')}
        rightCustomComponent={<Check size={normalize(24)} color={color.primary} />}
        rightLabel={t('btn_register')}
        onRightPress={submit}
      />
      <MyKeyboardAwareScrollView contentContainerStyle={styles.form}>
        <View style={[styles.explanation, { backgroundColor: color.background.secondary }]}>
          <MyTextXs style={styles.centred}>{t('title_explan_login')}</MyTextXs>
        </View>
        <TextInputView
          label={t('title_register_fullname')}
          placeholder={t('hint_register_fullname')}
          isRequired
          {...form.field('name')}
        />
        <FieldError text={form.errorOf('name')} />
        <CredentialsForm onSubmit={submit}>
          <UserNameField
            form={form}
            label={t('title_register_phone_number')}
            placeholder={t('hint_register_phone_number')}
          />
          <NewPasswordFields
            form={form}
            label={t('title_register_password')}
            placeholder={t('hint_register_password')}
            confirmLabel={t('title_register_confirm_password')}
            confirmPlaceholder={t('hint_register_confirm_password')}
            onSubmit={submit}
          />
        </CredentialsForm>
      </MyKeyboardAwareScrollView>
      <PolicyComponent title={terms} />
      <MyPrimaryButton
        hasMargin
        title={t('btn_register')}
        errorMessage={errorMessage}
        onPress={submit}
        style={styles.button}
      />
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({
  form: { paddingBottom: Spacing.md },
  explanation: { margin: Spacing.md, marginBottom: 0, padding: Spacing.sm, borderRadius: normalize(8) },
  centred: { textAlign: 'center' },
  button: { paddingBottom: Spacing.sm },
});
