/*
 * Takes a room's password from one text field and passes its MD5 hash to the join function,
 * together with the room and the profile from the route. The form holds the typed text and its
 * error, which marks the field and is also spelled out below it. The button and the keyboard's
 * submit key run the same `submit`, so both go through the form.
 */
import Info from 'lucide-react-native/icons/info';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { FieldError } from '@/core/ui/forms/FieldError';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { FormScreen } from '@/core/ui/layout/TitledScreen';
import { useReadingRow } from '@/core/ui/layout/useReadingRow';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { encodeMd5 } from '@/core/utils/passwordHash';
import { useJoinOpenChat } from '../hooks/useJoinOpenChat';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    /** `menu` is the id of the profile under which the person joins. */
    [ScreenConstant.CONFIRM_PASSWORD_OPEN_GROUP_SCREEN]: { groupId: string; menu: string };
  }
}

/**
 * Counted in characters of the typed text, before it is hashed; a hash has the same length for
 * every password, so the check can't come later.
 */
const SHORTEST = 6;

/** Asks for the password of a protected open chat, and joins it. */
export function ConfirmPasswordOpenGroupScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const readingRow = useReadingRow();
  // The defaults keep both ids strings when the route carries none.
  const { groupId = '', menu = '' } = useRouteParams(ScreenConstant.CONFIRM_PASSWORD_OPEN_GROUP_SCREEN);
  const { joinOpenChat } = useJoinOpenChat();
  // A rule gives `true` or the text of the error: five characters give the text, six pass.
  const form = useCheckedForm(
    { password: '' },
    { password: typed => typed.length >= SHORTEST || t('error_confirm_password_open_chat') },
    { isPassing: true },
  );
  // The typed text stays in the form, and just its hash is handed on. The last argument is `false`
  // here, whereas `useJoinButton` passes `true` and no password.
  const submit = () => void form.submit(({ password }) => joinOpenChat(groupId, menu, encodeMd5(password), false));

  return (
    <FormScreen title={t('title_confirm_password_open_chat_confirm')}>
      <MyTextBold style={styles.heading}>{t('title_confirm_password_open_chat_enter_password')}</MyTextBold>
      {/* Not a `PasswordField`: a password manager would offer the account's password for it. */}
      <TextInputView
        isRequired
        passwordVisibility
        autoCapitalize="none"
        label={t('title_create_open_chat_password')}
        placeholder={t('title_create_open_chat_placeholder')}
        value={form.values.password}
        onTextChanged={form.change('password')}
        error={form.errorOf('password')}
        onSubmitEditing={submit}
      />
      <FieldError text={form.errorOf('password')} />
      <View style={[styles.note, readingRow]}>
        <Info size={normalize(16)} color={color.text[60]} />
        <MyTextXsGray style={styles.noteText}>{t('title_password_open_chat_confirm')}</MyTextXsGray>
      </View>
      <MyPrimaryButton title={t('btn_confirm_open_chat')} onPress={submit} style={styles.button} />
    </FormScreen>
  );
}

/**
 * `noteText` needs its `flex: 1`: without it a long translation would run past the edge of the row
 * instead of wrapping beside the icon.
 */
const styles = StyleSheet.create({
  heading: { fontSize: FontSizes.xl, textAlign: 'center', marginTop: Spacing.xxl, marginBottom: Spacing.sm },
  note: { flexDirection: 'row', gap: Spacing.xls, marginTop: Spacing.md, marginHorizontal: Spacing.md },
  noteText: { flex: 1 },
  button: { margin: Spacing.md, marginTop: Spacing.xsl },
});
