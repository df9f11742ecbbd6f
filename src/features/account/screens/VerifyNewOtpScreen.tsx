/*
 * Confirms a number or an address with a code from the back-end, then finishes the flow that asked
 * for it. The verifier requests a code when the form appears and reports through callbacks:
 * success stores a token in a ref, failure sets the message on screen. `submit` waits for the
 * verifier, then passes that token to the step that matches the route's `type`. Code and token are
 * kept together so that a failed last step can be repeated without verifying the same code again.
 */
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { ResponseCode } from '@/core/network/envelope';
import { asFailure } from '@/core/network/failure';
import { useConst } from '@/core/utils/hooks/useConst';
import { formatPhone } from '@/core/utils/phone';
import { CodeScreen } from '../components/CodeScreen';
import { VerifyCodeType } from '../constants/accountTypes';
import {
  changeEmailValidate,
  changePhoneValidate,
  registerValidate,
  sendFailedOTP,
  validateForgotPassword,
} from '../data/codeFlows';
import { MyVerifyOTP } from '../data/codeVerifiers';
import type { CodeRoute } from '../functions/codeRoute';
import { isAddress } from '../functions/emailRule';

/** What a right code completes, by what it was asked for. */
async function handleVerifyOtpSuccess({ type, target, payload }: CodeRoute, token: string) {
  // Registration sends its stored `request` with the token, while the other three flows send
  // `verify_code` with the token and the target. A type that matches none of the conditions ends
  // here without a call.
  const { verify_code, request } = payload;
  if (type === VerifyCodeType.REGISTER) await registerValidate({ ...request, token });
  if (type === VerifyCodeType.FORGOT_PASSWORD) await validateForgotPassword(verify_code, token, target);
  if (type === VerifyCodeType.CHANGE_PHONE) await changePhoneValidate(verify_code, token, target);
  if (type === VerifyCodeType.CHANGE_EMAIL) await changeEmailValidate(verify_code, token, target);
}

/**
 * Singles out failures caused by the code itself. Any other failure, also one without a code,
 * gives false.
 */
const isWrongCode = (code?: number) =>
  code === ResponseCode.ERROR_CODE_EXPIRED || code === ResponseCode.ERROR_CODE_INVALID;

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.VERIFY_NEW_OTP_SCREEN]: CodeRoute;
  }
}

function ServerCodeForm({ route }: { route: CodeRoute }) {
  const { t } = useTranslation();
  const { type, target, payload } = route;
  const [errorMessage, setErrorMessage] = useState('');
  /** A right code can't be used again, its proof can: the line may break in the middle. */
  const proved = useRef({ code: '', token: '' });

  // Built once and kept across renders, so it goes on using the target and type of the first one.
  // Its callbacks reach later state through the ref and the state setter.
  const verifier = useConst(
    () =>
      new MyVerifyOTP(
        { target, name: payload.name, action: type },
        {
          onToggleLoading: () => {},
          onVerificationSuccess: token => (proved.current.token = token),
          onVerificationFailed: error => {
            const failure = asFailure(error);
            setErrorMessage(failure.message);
            // A wrong or expired code is reported to the back-end; other failures merely show
            // their message.
            if (isWrongCode(failure.code)) sendFailedOTP({ account: target, action: type });
          },
        },
      ),
  );

  // `void` keeps the effect from returning the call's result, which React would take for a
  // clean-up function.
  useEffect(() => void verifier.getOTP(target), [verifier, target]);

  const submit = async (code: string) => {
    setErrorMessage('');
    // Say '123456' is verified and yields a token, but the last step fails. Sending '123456' again
    // skips this block and reuses the token. Another code, or a first try that gave no token,
    // enters it and clears the old token before verifying.
    if (proved.current.code !== code || !proved.current.token) {
      proved.current = { code, token: '' };
      await verifier.verifyOTP(code);
    }
    // Relies on the success callback having stored the token by the time `verifyOTP` resolves.
    // After a failure the token is still empty and the flow stops here.
    if (proved.current.token) await handleVerifyOtpSuccess(route, proved.current.token);
  };

  return (
    <CodeScreen
      description={t(isAddress(target) ? 'title_verify_email_otp_description' : 'title_verify_otp_description')}
      target={isAddress(target) ? target : formatPhone(target)}
      seconds={180}
      errorMessage={errorMessage}
      onSubmit={submit}
      onResend={() => void verifier.resendOtp(target)}
    />
  );
}

/** Has the back-end send a code to a number or an address, and goes on with the flow once it is confirmed. */
export function VerifyNewOtpScreen() {
  const params = useRouteParams(ScreenConstant.VERIFY_NEW_OTP_SCREEN, 'type', 'target', 'payload');
  return params && <ServerCodeForm route={params} />;
}
