import {
  DeletionAnswer,
  DeletionCheckAnswer,
  OtpSentAnswer,
  OtpVerifiedAnswer,
  SaltedStepAnswer,
  SignInAnswer,
  VerifyCodeAnswer,
} from '../answers/account';
import { notEmpty, unread } from '../shapes';
import { AuthPath } from './authPath';
import { ProfilePath } from './profile';
import { Service } from './Service';

// Passwords and PINs in requests are digests. Phone numbers are international, without "+".

export type Device = { device_id: string; device_name: string };
type Password = { password: string };
type Pin = { pincode: string };
export type PhoneChange = Password & { phone: string };
type NewAccount = { account: string; refer_code?: string; refer_user_id?: string };
type Registration = NewAccount & Device & Partial<Password & CodeProof> & { name?: string };
type ForgottenPassword = { account: string; device_id: string; name?: string; birthday?: string };
type TypedCode = { otp: string; otp_id: string | number; target: string; action?: number };
/** `token` proves that a one-time code was correct; `verify_code` identifies the flow that it belongs to. */
type CodeProof = { verify_code: string; token: string };
type PhoneProof = { account: string; token: string };
type DeletionReason = { uid?: string; reason: string; reason_type: string };
/** Either the phone verification, or the new PIN with the `verify_code` from the password check. */
export type PinReset = Partial<PhoneProof & Pin & { verify_code: string }>;

export class AuthApisImpl extends Service {
  // --- Sign-in ---

  login = this.post<{ account: string; device_id: string }>(AuthPath.ACCOUNT_LOGIN).answers(SaltedStepAnswer);
  loginValidate = this.post<Device & { account: string; password: string }>(AuthPath.ACCOUNT_LOGIN_VALIDATE).answers(
    SignInAnswer,
  );
  loginAnonymous = this.post<Device>(AuthPath.ACCOUNT_LOGIN_ANONYMOUS).answers(SignInAnswer);
  loginTovik = this.post<{ token: string; device_name: string }>(AuthPath.ACCOUNT_LOGIN_TOVIK).answers(SignInAnswer);
  loginOtp = this.post(AuthPath.ACCOUNT_LOGIN_OTP);
  logout = this.call(AuthPath.ACCOUNT_LOGOUT).answers(unread);

  // --- Registration ---

  register = this.post<NewAccount>(AuthPath.ACCOUNT_REGISTER).answers(SaltedStepAnswer);
  registerValidate = this.post<Registration>(AuthPath.ACCOUNT_REGISTER_VALIDATE).answers(SignInAnswer);
  registerV2 = this.post<NewAccount>(AuthPath.ACCOUNT_REGISTER_V2).answers(SaltedStepAnswer);
  registerValidateV2 = this.post<Registration>(AuthPath.ACCOUNT_REGISTER_VALIDATE_V2).answers(SignInAnswer);

  // --- Password ---

  forgotPassword = this.post<ForgottenPassword>(AuthPath.ACCOUNT_FORGOT_PASSWORD).answers(VerifyCodeAnswer);
  forgotPasswordValidate = this.post<PhoneProof & Device>(AuthPath.ACCOUNT_FORGOT_VALIDATE).answers(SignInAnswer);
  forgotPasswordV2 = this.post<{ target: string; name: string }>(AuthPath.ACCOUNT_FORGOT_PASSWORD_V2).answers(
    VerifyCodeAnswer,
  );
  forgotPasswordValidateV2 = this.post<CodeProof & { account: string; device_name: string }>(
    AuthPath.ACCOUNT_FORGOT_PASSWORD_VALIDATE_V2,
  ).answers(SignInAnswer);
  setupPassword = this.post<Password>(AuthPath.ACCOUNT_SETUP_PASSWORD).answers(unread);
  changePassword = this.post<Password & { new_password: string }>(AuthPath.ACCOUNT_CHANGE_PASSWORD).answers(unread);
  validatePassword = this.post<Password & { action?: number }>(AuthPath.ACCOUNT_VALIDATE_PASSWORD, {
    isQuestion: true,
  }).answers(VerifyCodeAnswer);

  // --- One-time code ---

  sendOtp = this.post<{ target: string; name?: string; action?: number }>(AuthPath.ACCOUNT_SEND_OTP).answers(
    OtpSentAnswer,
  );
  verifyOtp = this.post<TypedCode>(AuthPath.ACCOUNT_VERIFY_OTP).answers(OtpVerifiedAnswer);
  failedOtp = this.post<{ account: string; action: number }>(AuthPath.ACCOUNT_FAILED_OTP).answers(unread);

  // --- Phone and e-mail ---

  changePhoneNumber = this.post<PhoneChange>(AuthPath.ACCOUNT_CHANGE_PHONE_NUMBER).answers(VerifyCodeAnswer);
  changePhoneNumberValidate = this.post<{ code: string; token: string }>(
    AuthPath.ACCOUNT_CHANGE_PHONE_NUMBER_VALIDATE,
  ).answers(unread);
  changePhone = this.post<PhoneChange>(AuthPath.ACCOUNT_CHANGE_PHONE_V2).answers(VerifyCodeAnswer);
  changePhoneValidate = this.post<CodeProof>(AuthPath.ACCOUNT_CHANGE_PHONE_VALIDATE_V2).answers(unread);
  changeEmail = this.post<Password & { email: string }>(AuthPath.ACCOUNT_CHANGE_EMAIL).answers(VerifyCodeAnswer);
  changeEmailValidate = this.post<CodeProof>(AuthPath.ACCOUNT_CHANGE_EMAIL_VALIDATE_VALIDATE).answers(unread);

  // --- Deletion ---

  checkCanDeleteAccount = this.call(AuthPath.CHECK_CAN_DELETE_ACCOUNT, { isQuestion: true }).answers(
    DeletionCheckAnswer,
  );
  deleteAccountReason = this.post<DeletionReason>(AuthPath.ACCOUNT_DELETE_REASSON).answers(unread);
  deleteAccount = this.post<{ code: string }>(AuthPath.ACCOUNT_DELETE).answers(DeletionAnswer);

  // --- Payment PIN ---

  pinCodeSetup = this.post<Pin>(AuthPath.ACCOUNT_PINCODE_SETUP).answers(unread);
  pinCodeChange = this.post<{ old_pincode?: string; new_pincode: string }>(AuthPath.ACCOUNT_PINCODE_CHANGE).answers(
    unread,
  );
  pinCodeValidate = this.post<Pin>(AuthPath.ACCOUNT_PINCODE_VALIDATE, { isQuestion: true }).answers(notEmpty);
  pinCodeForgot = this.post<Password>(AuthPath.ACCOUNT_PINCODE_FORGOT).answers(VerifyCodeAnswer);
  pinCodeForgotValidate = this.post<PinReset>(AuthPath.ACCOUNT_PINCODE_FORGOT_VALIDATE).answers(unread);

  // --- Blocking ---

  clientBlockUser = this.post(ProfilePath.CLIENT_BLOCK_USER);
  clientUnBlockUser = this.post(ProfilePath.CLIENT_UNBLOCK_USER);
  clientGetBlockedUserList = this.post(ProfilePath.CLIENT_USER_BLOCKED_LIST);
}
