import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { VerifyCodeAnswer } from '@/core/network/answers/account';
import { authApi } from '@/core/network/services/registry';
import { getSalt, getUserName } from '@/core/storage/signInKeys';
import { showFormError, underOverlay } from '@/core/utils/actions/underOverlay';
import { createPassword } from '@/core/utils/passwordHash';
import { removeFirstPlus } from '@/core/utils/phone';
import { VerifyCodeType } from '../constants/accountTypes';

/** The password opens the way; a code that is sent to the new number or address then proves that it is the person's. */
const requestChange = (type: VerifyCodeType, target: string, ask: () => Promise<VerifyCodeAnswer>) =>
  underOverlay(
    ask,
    answer =>
      navigate(ScreenConstant.VERIFY_NEW_OTP_SCREEN, {
        type,
        target,
        payload: { name: getUserName() ?? undefined, verify_code: answer?.verify_code ?? '' },
      }),
    showFormError,
  );

/** The number in international form, with or without its "+". */
export function changePhone(number: string, password: string) {
  const phone = removeFirstPlus(number);
  const request = { phone, password: createPassword(password, getSalt()) };
  return requestChange(VerifyCodeType.CHANGE_PHONE, phone, () => authApi.changePhone(request));
}

export function changeEmail(email: string, password: string) {
  const request = { email, password: createPassword(password, getSalt()) };
  return requestChange(VerifyCodeType.CHANGE_EMAIL, email, () => authApi.changeEmail(request));
}
