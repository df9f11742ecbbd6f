/*
 * Collects an e-mail address and a password, checks both, and passes them to changeEmail from
 * useChangeEmail. The route's isChangeEmail flag picks the title and nothing else, so adding and
 * replacing an address take the same path. The one form object holds the values and the error
 * texts; the inputs are bound to it by field name, and the keyboard's submit key and the button
 * share one submit function.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { FieldError } from '@/core/ui/forms/FieldError';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { FormScreen } from '@/core/ui/layout/TitledScreen';
import { Spacing } from '@/core/ui/sizes';
import { BulletLine } from '@/core/ui/text/BulletLine';
import { PresentPassword } from '../components/PresentPassword';
import { yupEmail } from '../functions/emailRule';
import { yupPasswordSetting } from '../functions/passwordRules';
import { useChangeEmail } from '../hooks/useChangeTarget';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CHANGE_EMAIL_SCREEN]: { isChangeEmail?: boolean };
  }
}

/** Adds an e-mail address to the account or replaces it; the address then gets a code. */
export function ChangeEmailScreen() {
  // The flag is optional: left out, it is undefined and the title is the one for adding an
  // address.
  const { isChangeEmail } = useRouteParams(ScreenConstant.CHANGE_EMAIL_SCREEN);
  const { t } = useTranslation();
  const { changeEmail } = useChangeEmail();
  // The starting values, the rules, form.field and form.errorOf all go by the same field names, so
  // renaming a field means changing it in each of these places.
  const form = useCheckedForm(
    { email: '', password: '' },
    { email: yupEmail(), password: yupPasswordSetting() },
    { isPassing: true },
  );
  const submit = () => form.submit(({ email, password }) => changeEmail(email, password));
  // The button's text key is the one the phone number screen uses as well, so a new wording shows
  // on both.
  return (
    <FormScreen title={t(isChangeEmail ? 'title_change_email_change' : 'title_change_email_add')}>
      <TextInputView
        label={t('title_user_edit_email')}
        placeholder={t('hint_user_edit_email')}
        isRequired
        keyboardType="email-address"
        autoCapitalize="none"
        {...form.field('email')}
        onSubmitEditing={submit}
      />
      <FieldError text={form.errorOf('email')} />
      <PresentPassword
        isInValid={Boolean(form.errorOf('password'))}
        onSubmitEditing={submit}
        {...form.field('password')}
      />
      <View style={styles.information}>
        <BulletLine>{t('title_change_email_desction_1')}</BulletLine>
        <BulletLine>{t('title_change_email_desction_2')}</BulletLine>
      </View>
      <MyPrimaryButton hasMargin title={t('btn_change_phone_number_continue')} onPress={submit} />
    </FormScreen>
  );
}

const styles = StyleSheet.create({
  information: { margin: Spacing.md, gap: Spacing.xs },
});
