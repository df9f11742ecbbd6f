/*
 * Shows the sign-in form, with ways to registration, a forgotten password, a changed number and
 * support. A valid form is dispatched as a login, and the error of the request appears at the
 * button. Two things outlive the component: handedOver carries the typed values over a change of
 * language, and a flag in globalVariable carries the wish to change the number past the sign-in.
 * Both are reset here, the first on focus and the second on mount.
 */
import { useFocusEffect } from '@react-navigation/core';
import Settings from 'lucide-react-native/icons/settings';
import X from 'lucide-react-native/icons/x';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { leaveForMain, navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useAppDispatch } from '@/core/store/store';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MyIconButton, MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { globalStyles } from '@/core/ui/globalStyles';
import { CredentialsForm } from '@/core/ui/inputs/CredentialsForm';
import { PasswordField } from '@/core/ui/inputs/PasswordField';
import { MyRow } from '@/core/ui/layout/containers';
import { MyKeyboardAwareScrollView } from '@/core/ui/layout/MyKeyboardAwareScrollView';
import { useReadingRow } from '@/core/ui/layout/useReadingRow';
import { HeaderSize, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { openChatSupport } from '@/core/utils/actions/links';
import { showMyAlert } from '@/core/utils/feedback';
import { globalVariable } from '@/core/utils/globalVariable';
import { getCorrectPhone, yupPhone } from '@/core/utils/phone';
import { login } from '../data/accountActions';
import { yupPasswordSetting } from '../functions/passwordRules';
import { useAccountRequests } from '../hooks/useAccountRequests';
import { AppLogo } from './AppLogo';
import { ChangeLanguageComponent } from './ChangeLanguageComponent';
import { UserNameField } from './formFields';
import { FontSizeButton } from './FramedButton';
import { PasswordCondition } from './PasswordCondition';

/**
 * Gives the form its fields and handedOver its type, so a new field has to be added here first.
 */
const EMPTY = { phoneCode: '', phoneNumber: '', password: '' };

/** What was typed when the person went to choose a language, which mounts the form anew. */
let handedOver: typeof EMPTY | undefined;
/**
 * void makes the function return undefined, as useFocusEffect expects either nothing or a cleanup
 * function. Being defined outside the component, it stays the same between renders, and the effect
 * doesn't run again for a new function.
 */
const forget = () => void (handedOver = undefined);

interface LoginProps {
  /** A screen of its own can be closed and leads to the settings; a tab can't. */
  isShowClose?: boolean;
}

/**
 * Without isShowClose the two outer icons are missing, but the empty view that fills the row still
 * pushes the font size and language buttons to its end.
 */
function LoginHeader({ isShowClose, onLanguages }: LoginProps & { onLanguages: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const icon = { size: normalize(24), color: color.text[100] };
  return (
    <MyRow style={styles.header}>
      {isShowClose && (
        <MyIconButton aria-label={t('btn_qr_code_popup_close')} icon={<X {...icon} />} onPress={leaveForMain} />
      )}
      <View style={globalStyles.fill} />
      <FontSizeButton />
      <ChangeLanguageComponent onOpenChooseLanguage={onLanguages} />
      {isShowClose && (
        <MyIconButton
          aria-label={t('title_setting')}
          icon={<Settings {...icon} />}
          onPress={() => navigate(ScreenConstant.SETTING)}
        />
      )}
    </MyRow>
  );
}

/** A question and the way that answers it. */
const Offer = ({ text, button, onPress }: { text: string; button: string; onPress: () => void }) => (
  <View style={[styles.offer, useReadingRow()]}>
    <MyTextSm enableScaleFont>{text}</MyTextSm>
    <MyPrimaryTextButton title={button} onPress={onPress} />
  </View>
);

/** Signs in with a phone number and a password, and leads everybody else on. */
export function LoginComponent({ isShowClose = true }: LoginProps) {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const errorMessage = useAccountRequests();
  // Read during the first render, before the focus effect clears the variable, and kept in state
  // so that later renders still have it. It is undefined unless the person has just been to the
  // languages.
  const [typedBefore] = useState(handedOver);
  // phoneCode has no rule of its own here; the number and the password are checked.
  const form = useCheckedForm(
    EMPTY,
    { phoneNumber: yupPhone(), password: yupPasswordSetting() },
    { start: typedBefore, isPassing: true },
  );
  // Has to stay after the state that reads handedOver. It runs on each return to the screen, so
  // the values, the password among them, are dropped even if the form was not mounted anew.
  useFocusEffect(forget);

  // Drops a wish left from an earlier visit. The empty list matters: run after each render, the
  // effect would erase the flag as soon as something was typed after asking for the change.
  useEffect(() => {
    globalVariable.needNavigateToChangePhone = false;
  }, []);

  // The values are stored before leaving, because a form mounted anew starts from what handedOver
  // holds at that moment.
  const openLanguages = () => {
    handedOver = form.values;
    navigate(ScreenConstant.SETTING_LANGUAGE, { isFromLogin: true });
  };

  // Runs for the form, for the keyboard's submit key in the password field and for the button.
  // Spaces around the number are cut before the country's code is joined to it: "0105 " is passed
  // on as "0105".
  const submit = () =>
    form.submit(({ phoneCode, phoneNumber, password }) =>
      dispatch(login({ phone: getCorrectPhone(phoneCode, phoneNumber.trim()), password })),
    );

  // Called while rendering, it returns the handler for a press. The other screen gets the code and
  // the number apart, not joined as for the login, so that it can fill its own fields; the
  // password isn't passed.
  const openWithNumber = (screen: typeof ScreenConstant.REGISTER | typeof ScreenConstant.FORGOT_PWD) => () =>
    navigate(screen, { phoneCode: form.values.phoneCode, phoneNumber: form.values.phoneNumber.trim() });

  /** The main screen opens the change of the number after the next sign-in. */
  const changePhoneAfterSignIn = () => {
    // Set before the alert, so the wish holds however the alert is closed. Nothing navigates yet:
    // the person signs in with the old number first.
    globalVariable.needNavigateToChangePhone = true;
    showMyAlert({
      title: t('title_warning_app'),
      markup: t('title_login_account_change_phone_number_warning'),
      buttons: [{ text: t('btn_app_got_it') }],
    });
  };

  return (
    <View style={globalStyles.fill}>
      <LoginHeader isShowClose={isShowClose} onLanguages={openLanguages} />
      <MyKeyboardAwareScrollView contentContainerStyle={styles.body}>
        <View style={styles.logo}>
          <AppLogo size={normalize(76)} />
        </View>
        <CredentialsForm onSubmit={submit}>
          <UserNameField
            form={form}
            label={t('title_login_phone_number')}
            placeholder={t('hint_login_phone_number')}
            enableScaleFont
          />
          <PasswordField
            label={t('title_login_password')}
            placeholder={t('hint_login_password')}
            enableScaleFont
            onSubmitEditing={submit}
            {...form.field('password')}
          />
        </CredentialsForm>
        <PasswordCondition isInValid={Boolean(form.errorOf('password'))} />
        <MyPrimaryTextButton
          title={t('btn_login_forgot_password')}
          onPress={openWithNumber(ScreenConstant.FORGOT_PWD)}
          style={styles.forgot}
        />
        <MyPrimaryButton hasMargin title={t('btn_login')} errorMessage={errorMessage} onPress={submit} />
        <View style={styles.offers}>
          <Offer
            text={t('title_login_account_not_exist')}
            button={t('btn_login_register_now')}
            onPress={openWithNumber(ScreenConstant.REGISTER)}
          />
          <Offer
            text={t('title_login_account_phone_changed')}
            button={t('btn_login_account_phone_changed')}
            onPress={changePhoneAfterSignIn}
          />
          <MyTouchableOpacity role="link" onPress={() => void openChatSupport()}>
            <MyTextBoldSm enableScaleFont style={styles.support}>
              {`${t('title_customer_center')} 👈`}
            </MyTextBoldSm>
          </MyTouchableOpacity>
        </View>
      </MyKeyboardAwareScrollView>
    </View>
  );
}

/**
 * In body, flexGrow with centring puts a short form in the middle of the screen, yet lets a taller
 * one grow and scroll. A fixed height would cut that off.
 */
const styles = StyleSheet.create({
  header: { height: HeaderSize, alignItems: 'center', gap: Spacing.sm, paddingHorizontal: Spacing.md },
  body: { flexGrow: 1, justifyContent: 'center', paddingBottom: Spacing.xl },
  logo: { alignItems: 'center', paddingVertical: Spacing.md },
  forgot: { alignSelf: 'flex-end', marginHorizontal: Spacing.md, marginTop: Spacing.smd, marginBottom: Spacing.md },
  offers: { alignItems: 'center', gap: Spacing.md, marginTop: Spacing.xl },
  offer: { flexWrap: 'wrap', justifyContent: 'center', gap: Spacing.xls, paddingHorizontal: Spacing.md },
  support: { textDecorationLine: 'underline' },
});
