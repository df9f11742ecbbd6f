/*
 * Shown after a deletion: tells when the account is finally removed and asks why the person left.
 * The route brings the uid and the server's answer from the screen that deleted the account. A
 * chosen reason passes the form's rules and reaches send, which dispatches deleteAccountReason.
 * Its callbacks drive isSending, which controls the loading display, and isSent, which disables
 * the button and starts the timer that leaves the screen.
 */
import UserRoundX from 'lucide-react-native/icons/user-round-x';
import X from 'lucide-react-native/icons/x';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { DeletionAnswer } from '@/core/network/answers/account';
import { asFailure } from '@/core/network/failure';
import { useAppDispatch } from '@/core/store/store';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyKeyboardAvoidingView } from '@/core/ui/layout/formBodies';
import { FontSizes, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showFormError } from '@/core/utils/actions/underOverlay';
import { formatDateMMDDYYYYHHmm } from '@/core/utils/dates';
import { hideLoading, showAlertDialog, showLoading, showSuccess } from '@/core/utils/feedback';
import { makeTextHighlight, plainText } from '@/core/utils/markup';
import { AccountDeleteReasonType, deleteReasons } from '../constants/accountDeleteReasonType';
import { deleteAccountReason } from '../data/accountActions';

/**
 * null, the state before a choice, counts as not other, so the text field stays hidden and its
 * rule passes.
 */
const isOther = (type: AccountDeleteReasonType | null) => type === AccountDeleteReasonType.ANOTHER_REASON;

/**
 * The props are partial because the route's data may be undefined, and spreading undefined passes
 * nothing. Without delete_execute_days the day text is filled with 0, and without execute_at the
 * date is an empty string, so the formatter does not get undefined. With an answer of 30 days, 30
 * goes into the day text, which is then highlighted inside the information sentence.
 */
function DeletedCard({ execute_at, delete_execute_days }: Partial<DeletionAnswer>) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const days = t('title_delete_account_reason_info_day').format(delete_execute_days ?? 0);
  const date = execute_at ? formatDateMMDDYYYYHHmm(execute_at) : '';
  return (
    <View
      style={[
        styles.card,
        globalStyles.shadow,
        { backgroundColor: color.interface[0], borderColor: color.interface[20] },
      ]}
    >
      <UserRoundX size={normalize(60)} strokeWidth={1.5} color={color.primary} />
      <MyTextBold role="heading" style={styles.centred}>
        {t('title_delete_account_reason_heading')}
      </MyTextBold>
      <MyTextSm
        markup={t('title_delete_account_reason_info').format(
          makeTextHighlight(days),
          makeTextHighlight(plainText(date)),
        )}
        style={styles.centred}
      />
    </View>
  );
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.DELETE_ACCOUNT_REASON]: { uid?: string; data?: DeletionAnswer };
  }
}

/** The account has gone and the person is signed out: when that becomes final, and a question. */
export function DeleteAccountReasonScreen() {
  const { uid, data } = useRouteParams(ScreenConstant.DELETE_ACCOUNT_REASON);
  const { t } = useTranslation();
  const { color } = useTheme();
  const dispatch = useAppDispatch();
  const required = t('invalid_delete_reason_required');
  const form = useCheckedForm(
    { type: null as AccountDeleteReasonType | null, text: '' },
    {
      // A rule gives true when the value passes and otherwise the message to show.
      type: type => type !== null || required,
      // This rule depends on the chosen type. For ANOTHER_REASON a text of two spaces trims to
      // nothing and gives the message; for a listed reason an empty text passes at once.
      text: (text, { type }) => !isOther(type) || text.trim() !== '' || required,
    },
    { isPassing: true },
  );
  const [isSending, setIsSending] = useState(false);
  const [isSent, setIsSent] = useState(false);

  // At the start, this ends what the deletion has shown.
  useEffect(() => {
    if (isSending) showLoading();
    else hideLoading();
  }, [isSending]);

  // Leaves 1500 ms after success, which gives time to read the message. The cleanup cancels the
  // timer if the screen unmounts first; without it goBack would still run and could close whatever
  // screen is then on top.
  useEffect(() => {
    if (!isSent) return undefined;
    const leaving = setTimeout(goBack, 1500);
    return () => clearTimeout(leaving);
  }, [isSent]);

  // Text typed for the other reason stays in the form when the person switches to a listed one, so
  // it is replaced by an empty string here and not sent. The rule on type refuses null, which is
  // why type! can drop it.
  const send = ({ type, text }: typeof form.values) => {
    dispatch(
      deleteAccountReason({
        request: { uid, reason: isOther(type) ? text : '', reason_type: type! },
        callback: {
          onStart: () => setIsSending(true),
          // Both outcomes clear isSending; leaving it set in either would keep the loading display
          // up. isSent is not set back, so the button stays disabled until the screen has gone.
          onSuccess() {
            setIsSending(false);
            setIsSent(true);
            showSuccess(t('msg_send_delete_account_reason_success'));
          },
          // isSent stays false here, so the person can press the button again with the form as it
          // was.
          onFailure(error) {
            setIsSending(false);
            showFormError(asFailure(error).message);
          },
        },
      }),
    );
  };
  // Given to form.submit as its second argument, for a form that does not pass. Both rules share
  // one message, so the dialog need not know which of them failed.
  const askForReason = () => showAlertDialog({ message: required, buttons: [{ text: t('btn_app_ok') }] });

  // The text field is mounted only while the other reason is chosen. Its value lives in the form,
  // so it is there again when the person switches away and back.
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader hideLine leftCustomComponent={<X size={normalize(24)} color={color.text[100]} />} />
      <MyKeyboardAvoidingView contentContainerStyle={styles.body}>
        <DeletedCard {...data} />
        <MyTextBold role="heading" style={styles.question}>
          {t('title_delete_account_reason_before_leaving')}
        </MyTextBold>
        <MyTextSm style={styles.tellWhy}>{t('title_delete_account_reason_tell_why')}</MyTextSm>
        <View role="radiogroup">
          {deleteReasons.map(([reason, name]) => (
            <MyCheckbox
              key={reason}
              role="radio"
              type={TypeCheckBox.CIRCLE}
              rightText={t(name)}
              isChecked={reason === form.values.type}
              onClick={() => form.change('type')(reason)}
              style={styles.reason}
            />
          ))}
        </View>
        {isOther(form.values.type) && (
          <TextInputView
            multiline
            ignoreMultilineHeight
            placeholder={t('hint_delete_account_reason_write_reason')}
            {...form.field('text')}
            style={styles.text}
            textInputStyle={styles.textInput}
          />
        )}
        <MyPrimaryButton
          title={t('btn_delete_account_reason_complete')}
          disable={isSent}
          onPress={() => form.submit(send, askForReason)}
          style={styles.send}
        />
      </MyKeyboardAvoidingView>
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({
  body: { flexGrow: 1, paddingHorizontal: Spacing.md, paddingBottom: Spacing.md },
  card: {
    alignItems: 'center',
    gap: Spacing.xs,
    marginTop: Spacing.xxs,
    padding: Spacing.md,
    borderWidth: 1,
    borderRadius: RadiusSizes.md,
  },
  centred: { textAlign: 'center' },
  question: { fontSize: FontSizes.lg, marginTop: Spacing.xsl },
  tellWhy: { marginBottom: Spacing.xs },
  reason: { minHeight: normalize(44) },
  text: { marginHorizontal: 0, marginTop: Spacing.xxs },
  textInput: { minHeight: normalize(100) },
  send: { marginTop: Spacing.md },
});
