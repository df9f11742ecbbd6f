/*
 * Confirms a phone number through the phone sign-in service and carries on with the flow. Typing
 * the right code doesn't continue it directly: the service announces the signed-in user, the
 * listener compares the number, fetches an ID token and passes it to the handler from
 * `usePhoneProof`. Automatic confirmation takes that same path, so there is one way forward.
 * Failures of the verifier come back through its own callback and appear as the error message.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { phoneSignIn } from '@/core/platform/phoneSignIn';
import { useConst } from '@/core/utils/hooks/useConst';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { formatPhone } from '@/core/utils/phone';
import { CodeScreen } from '../components/CodeScreen';
import { sendFailedOTP } from '../data/codeFlows';
import { FirebaseVerifyOTP } from '../data/codeVerifiers';
import { readPhoneSignInProblem } from '../functions/phoneSignInProblem';
import { usePhoneProof, type PhoneCodeRoute } from '../hooks/usePhoneProof';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.VERIFY_OTP]: PhoneCodeRoute;
  }
}

function PhoneCodeForm({ route }: { route: PhoneCodeRoute }) {
  const { t } = useTranslation();
  const { phone } = route.payload;
  const [errorMessage, setErrorMessage] = useState('');
  // Holds the newest handler in a ref, so the listener below can call it without subscribing again
  // on each render.
  const handleVerifyOtpSuccess = useShadowValue(usePhoneProof(route, setErrorMessage));

  const verifier = useConst(
    () =>
      new FirebaseVerifyOTP({
        onToggleLoading: () => {},
        // The service tells who is signed in, and that carries the flow on.
        onVerificationSuccess: () => {},
        onVerificationFailed: error => {
          const { text, isWrongCode } = readPhoneSignInProblem(error);
          setErrorMessage(text);
          // Only a wrong code is reported, under the number and the flow it was typed for; other
          // problems stop at the message.
          if (isWrongCode) sendFailedOTP({ account: phone, action: route.type });
        },
      }),
  );

  useEffect(() => void verifier.getOTP(phone), [verifier, phone]);

  // The effect returns what `onUserChanged` gives back, so React calls it as clean-up on unmount
  // or when the number changes.
  useEffect(
    () =>
      phoneSignIn.onUserChanged(user => {
        // Skips a signed-out state and a user with another number. The comparison is exact, so
        // `phone` must be written just as the service writes it, without added spaces.
        if (user?.phoneNumber !== phone) return;
        // If no token can be had, the error's own text is shown; an empty text or a value that
        // isn't an Error falls back to `readPhoneSignInProblem`.
        user.getIdToken().then(
          token => handleVerifyOtpSuccess.current(token),
          (error: unknown) =>
            setErrorMessage((error instanceof Error && error.message) || readPhoneSignInProblem(error).text),
        );
      }),
    [phone, handleVerifyOtpSuccess],
  );

  return (
    <CodeScreen
      description={t('title_verify_otp_description')}
      target={formatPhone(phone)}
      seconds={900}
      errorMessage={errorMessage}
      onSubmit={code => {
        // Removes the message of the previous try, so it doesn't stand beside the new one while
        // that is being checked.
        setErrorMessage('');
        return verifier.verifyOTP(code);
      }}
      onResend={() => void verifier.resendOtp(phone)}
    />
  );
}

/** Has the phone sign-in service confirm a number. The service may do so by itself, before any code is typed. */
export function VerifyOtpScreen() {
  const params = useRouteParams(ScreenConstant.VERIFY_OTP, 'type', 'payload');
  return params && <PhoneCodeForm route={params} />;
}
