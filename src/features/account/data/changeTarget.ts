import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { VerifyCodeAnswer } from '@/core/network/answers/account';
import { changeOnce } from '@/core/network/createOnce';
import { authApi, socialApi } from '@/core/network/services/registry';
import { getSalt, getUid, getUserName } from '@/core/storage/signInKeys';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { createPassword } from '@/core/utils/passwordHash';
import { removeFirstPlus } from '@/core/utils/phone';
import { VerifyCodeType } from '../constants/accountTypes';

/** The password opens the way; a code that is sent to the new number or address then proves that it is the person's. */
const requestChange = (type: VerifyCodeType, target: string, ask: () => Promise<VerifyCodeAnswer>) =>
  underOverlay(ask, answer =>
    navigate(ScreenConstant.VERIFY_NEW_OTP_SCREEN, {
      type,
      target,
      payload: { name: getUserName() ?? undefined, verify_code: answer?.verify_code ?? '' },
    }),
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

/** The new number or address, of which there is one. */
export type NewTarget = { phone: string } | { email: string };

const spelledAlike = (target: string | null | undefined) => removeFirstPlus(target?.trim().toLowerCase());

/** Puts the change into force. The code that proves it is good once, so the own profile tells what a lost answer didn't. */
export const confirmTarget = (change: NewTarget, send: () => Promise<unknown>) =>
  changeOnce({
    what: `own ${JSON.stringify(change)}`,
    send: () => send().then(() => change),
    async find() {
      const { phone, email } = await socialApi.fetchUserProfile({ uid: getUid() });
      const [now, wanted] = 'phone' in change ? [phone, change.phone] : [email, change.email];
      return spelledAlike(now) === spelledAlike(wanted) ? change : undefined;
    },
  });
