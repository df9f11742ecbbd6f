import { createAction } from '@reduxjs/toolkit';
import type {
  DeletionAnswer,
  DeletionCheckAnswer,
  SaltedStepAnswer,
  SignInAnswer,
  VerifyCodeAnswer,
} from '@/core/network/answers/account';
import type { Device, PhoneChange } from '@/core/network/services/auth';
import { withoutReplay } from '@/core/store/laterWatchers';
import type { WorkerCallback } from '@/core/store/worker';
import type { VerifyCodeType } from '../constants/accountTypes';

interface Told<Answer = unknown> {
  callback?: WorkerCallback<Answer>;
}

interface Asked<Request, Answer = unknown> extends Told<Answer> {
  request: Request;
}

export interface RegisterValidateRequest {
  name?: string;
  /** As a digest. */
  password?: string;
  /** What the password was digested with. The server knows it, and need not name it again. */
  salt?: string;
  account?: string;
  verify_code?: string;
  refer_code?: string;
  refer_user_id?: string;
  token?: string;
}

// --- Signing in and out ---

export const checkAuth = createAction('CHECK_AUTH');
export const login = createAction('LOGIN', withoutReplay<{ phone: string; password: string } & Told>);
/** With the sign-in of this maker's other app on the device. */
export const loginTovik = createAction<{ token: string; device_name: string }>('LOGIN_TOVIK');
export const loginAnonymous = createAction<Asked<Device, SignInAnswer>>('LoginAnonymous');
export const loginOtp = createAction('LOGIN_OTP');
export const loginValidate = createAction('LOGIN_VALIDATE');
export const loginOtpValidateAction = createAction('LOGIN_OTP_VALIDATE');

// --- Registration ---

export const register = createAction<
  { account: string; refer_code?: string; refer_user_id?: string } & Told<SaltedStepAnswer>
>('REGISTER');
export const registerValidate = createAction<Asked<RegisterValidateRequest, SignInAnswer>>('REGISTER_VALIDATE');

// --- Password ---

export const forgotPassword = createAction<
  { phone: string; name?: string; birthday?: string } & Told<VerifyCodeAnswer>
>('FORGOT_PASSWORD');
export const forgotPasswordValidate = createAction<{ phone: string; token: string } & Told<SignInAnswer>>(
  'FORGOT_PASSWORD_VALIDATE',
);
/** `data`: the answer of the reset, which becomes the new sign-in. `account`: the number or address that was named. */
export const setupPassword = createAction<
  { password: string; data: SignInAnswer; account?: string } & Told<SignInAnswer>
>('SETUP_PASSWORD');
/** Both as digests. */
export const changePassword = createAction<{ password: string; newPassword: string } & Told>('CHANGE_PASSWORD');
export const validatePassword =
  createAction<Asked<{ password: string; action?: VerifyCodeType }, VerifyCodeAnswer>>('ValidatePassword');

// --- Phone number ---

export const changePhoneNumber = createAction<Asked<PhoneChange, VerifyCodeAnswer>>('ChangePhoneNumber');
/** `phone`: the new number. */
export const changePhoneNumberValidate = createAction<Asked<{ code: string; token: string }> & { phone: string }>(
  'ChangePhoneNumberValidate',
);

// --- Deletion ---

export const checkCanDeleteAccount = createAction<Told<DeletionCheckAnswer>>('CheckCanDeleteAccount');
export const deleteAccount = createAction<Asked<{ code: string }, DeletionAnswer> & { ignoreNavigateLogin?: boolean }>(
  'DeleteAccount',
);
export const deleteAccountReason =
  createAction<Asked<{ uid?: string; reason: string; reason_type: string }>>('DeleteAccountReason');
