import { navigate, pop, replace } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { asFailure } from '@/core/network/failure';
import { authApi } from '@/core/network/services/registry';
import { getUid, setTokenTemp } from '@/core/storage/signInKeys';
import { store } from '@/core/store/store';
import { showFormError, underOverlay } from '@/core/utils/actions/underOverlay';
import { hideLoading } from '@/core/utils/feedback';
import { getDeviceName } from '@/core/utils/identity';
import { createPassword } from '@/core/utils/passwordHash';
import { removeFirstPlus } from '@/core/utils/phone';
import { SocialStoreImpl } from '@/features/friends/data/databaseSocialStore';
import { VerifyCodeType, type VerifyCodeChannel } from '../constants/accountTypes';
import type { CodeRoute } from '../functions/codeRoute';
import type { RegisterValidateRequest } from './accountActions';
import { createAccount, welcomeNewAccount } from './accountWorkers';
import { toggleLoading } from './authSlice';
import { confirmTarget, type NewTarget } from './changeTarget';
import { validateAuthSuccessV2 } from './signIn';

// Each of these ends without a throw: the person is told, the screen stays, and so does what was typed.

const openCodeScreen = (route: CodeRoute) => navigate(ScreenConstant.VERIFY_NEW_OTP_SCREEN, route);

// --- First steps: they open a flow, and the code screen goes on with it ---

export interface Registration {
  name: string;
  /** As it was typed. It goes no further than this. */
  password: string;
  /** International, with its "+". */
  account: string;
  refer_code?: string;
  refer_user_id?: string;
}

export function register({ password, ...request }: Registration) {
  const { name, refer_code, refer_user_id } = request;
  const account = removeFirstPlus(request.account);
  return underOverlay(
    () => authApi.registerV2({ account, refer_code, refer_user_id }),
    ({ salt, verify_code }) =>
      openCodeScreen({
        type: VerifyCodeType.REGISTER,
        target: account,
        payload: {
          name,
          verify_code,
          request: { ...request, verify_code, salt, password: createPassword(password, salt) },
        },
      }),
  );
}

/** The server tells by the target itself whether a message or a mail takes the code. */
export const forgotPassword = (target: string, name: string, _channel?: VerifyCodeChannel) =>
  underOverlay(
    () => authApi.forgotPasswordV2({ target, name }),
    ({ verify_code }) =>
      openCodeScreen({ type: VerifyCodeType.FORGOT_PASSWORD, target, payload: { name, verify_code } }),
  );

// --- Last steps: `token` proves that the code was right ---

export async function registerValidate(request: RegisterValidateRequest) {
  store.dispatch(toggleLoading(true));
  try {
    const answer = await createAccount(authApi.registerValidateV2, request);
    welcomeNewAccount();
    validateAuthSuccessV2(answer, request.refer_code);
  } catch (error) {
    showFormError(asFailure(error).message);
  } finally {
    store.dispatch(toggleLoading(false));
    hideLoading();
  }
}

export const validateForgotPassword = (verify_code: string, token: string, account: string) =>
  underOverlay(
    () => authApi.forgotPasswordValidateV2({ verify_code, token, device_name: getDeviceName(), account }),
    data => {
      setTokenTemp(data.token);
      replace(ScreenConstant.RESET_PWD, { data, phone: account });
    },
  );

/** Back past the code screen and the one that opened it, where the new value shows at once. */
async function leaveWith(change: NewTarget) {
  await SocialStoreImpl.insertOrUpdateProfiles([{ id: getUid() ?? '', ...change }]);
  pop(2);
}

export const changePhoneValidate = (verify_code: string, token: string, phone: string) =>
  underOverlay(() => confirmTarget({ phone }, () => authApi.changePhoneValidate({ verify_code, token })), leaveWith);

export const changeEmailValidate = (verify_code: string, token: string, email: string) =>
  underOverlay(() => confirmTarget({ email }, () => authApi.changeEmailValidate({ verify_code, token })), leaveWith);

// --- Reports ---

/** Lets the server notice somebody who tries codes out. Nobody waits for it. */
export function sendFailedOTP(request: { account: string; action: VerifyCodeType }) {
  authApi.failedOtp(request).catch(() => {});
}
