/*
 * Asks for a new phone number and a password and passes them to changePhone. The number is held in
 * two parts, phoneCode and phoneNumber, which MyPhoneInput edits separately and getCorrectPhone
 * combines just before the request. The form object holds the values and the errors, the password
 * field and the button share one submit, and the message from useAccountRequests is handed to the
 * button.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { FieldError } from '@/core/ui/forms/FieldError';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { FormScreen } from '@/core/ui/layout/TitledScreen';
import { Spacing } from '@/core/ui/sizes';
import { BulletLine } from '@/core/ui/text/BulletLine';
import { getCorrectPhone, yupPhone } from '@/core/utils/phone';
import { MyPhoneInput } from '../components/MyPhoneInput';
import { PresentPassword } from '../components/PresentPassword';
import { yupPasswordSetting } from '../functions/passwordRules';
import { useAccountRequests } from '../hooks/useAccountRequests';
import { useChangePhone } from '../hooks/useChangeTarget';

/**
 * Uses styles, a const declared further down. That works because the function body runs at render,
 * after the whole module has been evaluated; reading styles at the top level here would throw.
 */
function ChangePhoneInformation() {
  const { t } = useTranslation();
  return (
    <View style={styles.information}>
      <BulletLine>{t('title_change_phone_number_info_otp')}</BulletLine>
      <BulletLine>{t('title_change_phone_number_info_delete_account')}</BulletLine>
    </View>
  );
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CHANGE_PHONE_NUMBER]: NoParams;
  }
}

/** Moves the account to another number, which then gets a code. */
export function ChangePhoneNumberScreen() {
  const { t } = useTranslation();
  const { changePhone } = useChangePhone();
  const errorMessage = useAccountRequests();
  // phoneCode starts empty, is set through onPhoneCodeChanged and has no rule, so the error line
  // below the input is about phoneNumber.
  const form = useCheckedForm(
    { phoneCode: '', phoneNumber: '', password: '' },
    { phoneNumber: yupPhone(), password: yupPasswordSetting() },
    { isPassing: true },
  );
  // changePhone takes a single number, so the two parts have to be combined here; passing
  // phoneNumber by itself would lose the chosen phone code.
  const submit = () =>
    form.submit(({ phoneCode, phoneNumber, password }) =>
      changePhone(getCorrectPhone(phoneCode, phoneNumber), password),
    );
  return (
    <FormScreen title={t('title_change_phone_number')}>
      <MyPhoneInput
        label={t('title_change_phone_number_new_phone_number')}
        placeholder={t('hint_login_phone_number')}
        phoneCode={form.values.phoneCode}
        onPhoneCodeChanged={form.change('phoneCode')}
        {...form.field('phoneNumber')}
      />
      <FieldError text={form.errorOf('phoneNumber')} />
      <PresentPassword
        isInValid={Boolean(form.errorOf('password'))}
        onSubmitEditing={submit}
        {...form.field('password')}
      />
      <ChangePhoneInformation />
      <MyPrimaryButton
        hasMargin
        title={t('btn_change_phone_number_continue')}
        errorMessage={errorMessage}
        onPress={submit}
      />
    </FormScreen>
  );
}

const styles = StyleSheet.create({
  information: { margin: Spacing.md, gap: Spacing.xs },
});
