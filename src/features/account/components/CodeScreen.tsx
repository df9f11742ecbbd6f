/*
 * Asks for a one-time code and hands it to the caller, who checks it and supplies the error to
 * show. Typing and the button both end in one submit function, which lets a single call through at
 * a time. Below them a countdown decides whether the remaining seconds or the button for another
 * code is shown.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { CODE_LENGTH, CodeField } from '@/core/ui/inputs/CodeField';
import { FormScreen } from '@/core/ui/layout/TitledScreen';
import { Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSm, MyTextSmGray } from '@/core/ui/text/textVariants';
import { useCountdown } from '@/core/utils/hooks/useCountdown';
import { useAccountLoading } from '../hooks/useAccountRequests';

interface CodeScreenProps {
  description: string;
  /** Where the code went, as people read it. */
  target: string;
  /** How long to wait before another code can be asked for. */
  seconds: number;
  errorMessage: string;
  /** Ends when all that follows from a right code has ended, too. */
  onSubmit: (code: string) => Promise<void>;
  onResend: () => void;
}

/** The frame of the screens that ask for a one-time code. */
export function CodeScreen({ description, target, seconds, errorMessage, onSubmit, onResend }: CodeScreenProps) {
  const { t } = useTranslation();
  const [code, setCode] = useState('');
  // While left is above 0 the seconds are shown; at 0 the resend button takes their place, until
  // restart begins the wait again.
  const [left, restart] = useCountdown(seconds);
  // A ref changes at once, while state would still read false for a second call made before the
  // next render.
  const isBusy = useRef(false);
  useAccountLoading();

  // The sixth digit submits, and somebody may press OK as well: a code is good only once.
  const submit = async (typed: string) => {
    if (isBusy.current) return;
    isBusy.current = true;
    await onSubmit(typed);
    isBusy.current = false;
  };

  // The typed text is passed on directly because code still holds the previous render's value
  // here. With a length of six, the sixth digit arrives while code has five, so submitting code
  // would send one digit too few.
  const change = (typed: string) => {
    setCode(typed);
    if (typed.length === CODE_LENGTH) void submit(typed);
  };

  // Emptying the field also disables the button, so the previous code can't be sent again while
  // the new one is on its way.
  const onResendOtpButtonPress = () => {
    setCode('');
    restart();
    onResend();
  };

  return (
    <FormScreen title={t('title_verify_otp')}>
      <View style={styles.body}>
        <MyTextSm enableScaleFont style={styles.centred}>
          {description}
        </MyTextSm>
        <MyTextBold autolink={false} style={[styles.centred, styles.target]}>
          {target}
        </MyTextBold>
        <CodeField aria-label={t('title_verify_otp')} value={code} error={errorMessage} onChange={change} />
        <MyPrimaryButton
          title={t('btn_verify_otp_next')}
          disable={code.length < CODE_LENGTH}
          errorMessage={errorMessage}
          onPress={() => void submit(code)}
          style={styles.button}
        />
        {left > 0 ? (
          <View style={styles.resend}>
            <MyTextSm>{t('title_verify_otp_time_remaining').format(left)}</MyTextSm>
            <MyTextSmGray style={styles.centred}>{t('title_verify_otp_resend_after')}</MyTextSmGray>
          </View>
        ) : (
          <View style={styles.resend}>
            <MyTextSmGray>{t('title_verify_otp_not_received')}</MyTextSmGray>
            <MyPrimaryTextButton title={t('btn_verify_otp_resend')} onPress={onResendOtpButtonPress} />
          </View>
        )}
      </View>
    </FormScreen>
  );
}

const styles = StyleSheet.create({
  body: { flex: 1, padding: Spacing.xsl, paddingTop: Spacing.xxl },
  centred: { textAlign: 'center' },
  target: { marginTop: Spacing.xs },
  button: { alignSelf: 'stretch' },
  resend: { alignItems: 'center', gap: Spacing.xs, marginTop: Spacing.xsl },
});
