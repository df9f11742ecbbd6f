import type {
  DeletionAnswer,
  DeletionCheckAnswer,
  OtpSentAnswer,
  OtpVerifiedAnswer,
  SaltedStepAnswer,
  SignInAnswer,
  VerifyCodeAnswer,
} from '../answers/account';
import { ProfilePath } from './profile';
import { Service } from './Service';

export const AuthPath = {
  ACCOUNT_LOGIN: 'login',
  ACCOUNT_LOGIN_TOVIK: 'login-with-tovik',
  ACCOUNT_LOGIN_VALIDATE: 'login/validate',
  ACCOUNT_LOGIN_OTP: 'login/otp',
  ACCOUNT_LOGIN_ANONYMOUS: 'login/anonymous',
  ACCOUNT_LOGOUT: 'logout',
  ACCOUNT_TOKEN_REFRESH: 'token/refresh',
  ACCOUNT_REGISTER: 'register',
  ACCOUNT_REGISTER_VALIDATE: 'register/validate',
  ACCOUNT_REGISTER_V2: 'register-account',
  ACCOUNT_REGISTER_VALIDATE_V2: 'register-account/validate',
  ACCOUNT_FORGOT_PASSWORD: 'forgot-password',
  ACCOUNT_FORGOT_VALIDATE: 'forgot-password/validate',
  ACCOUNT_FORGOT_PASSWORD_V2: 'password/forgot',
  ACCOUNT_FORGOT_PASSWORD_VALIDATE_V2: 'password/forgot/validate',
  ACCOUNT_SETUP_PASSWORD: 'password/setup',
  ACCOUNT_CHANGE_PASSWORD: 'password/change',
  ACCOUNT_VALIDATE_PASSWORD: 'password/validate',
  ACCOUNT_SEND_OTP: 'send-otp',
  ACCOUNT_VERIFY_OTP: 'verify-otp',
  ACCOUNT_FAILED_OTP: 'failed-otp',
  ACCOUNT_CHANGE_PHONE_NUMBER: 'change-phone/request',
  ACCOUNT_CHANGE_PHONE_NUMBER_VALIDATE: 'change-phone/validate',
  ACCOUNT_CHANGE_PHONE_V2: 'change-phone-number/request',
  ACCOUNT_CHANGE_PHONE_VALIDATE_V2: 'change-phone-number/validate',
  ACCOUNT_CHANGE_EMAIL: 'change-email',
  ACCOUNT_CHANGE_EMAIL_VALIDATE_VALIDATE: 'change-email/validate',
  CHECK_CAN_DELETE_ACCOUNT: 'account/check-can-delete-account',
  ACCOUNT_DELETE_REASSON: 'account/add-delete-reason',
  ACCOUNT_DELETE: 'account/delete',
  ACCOUNT_PINCODE_SETUP: 'pincode/setup',
  ACCOUNT_PINCODE_CHANGE: 'pincode/change',
  ACCOUNT_PINCODE_VALIDATE: 'pincode/validate',
  ACCOUNT_PINCODE_FORGOT: 'pincode/forgot',
  ACCOUNT_PINCODE_FORGOT_VALIDATE: 'pincode/forgot/validate',
  ACCOUNT_PROFILE_QR_INFO: 'account/profile/',
} as const;

export class AuthApisImpl extends Service {
  // --- Sign-in ---

  login = this.post<object, SaltedStepAnswer>(AuthPath.ACCOUNT_LOGIN);
  loginValidate = this.post<object, SignInAnswer>(AuthPath.ACCOUNT_LOGIN_VALIDATE);
  loginAnonymous = this.post<object, SignInAnswer>(AuthPath.ACCOUNT_LOGIN_ANONYMOUS);
  loginTovik = this.post(AuthPath.ACCOUNT_LOGIN_TOVIK);
  loginOtp = this.post(AuthPath.ACCOUNT_LOGIN_OTP);
  logout = this.call(AuthPath.ACCOUNT_LOGOUT);

  // --- Registration ---

  register = this.post<object, SaltedStepAnswer>(AuthPath.ACCOUNT_REGISTER);
  registerValidate = this.post<object, SignInAnswer>(AuthPath.ACCOUNT_REGISTER_VALIDATE);
  registerV2 = this.post<object, SaltedStepAnswer>(AuthPath.ACCOUNT_REGISTER_V2);
  registerValidateV2 = this.post<object, SignInAnswer>(AuthPath.ACCOUNT_REGISTER_VALIDATE_V2);

  // --- Password ---

  forgotPassword = this.post<object, VerifyCodeAnswer>(AuthPath.ACCOUNT_FORGOT_PASSWORD);
  forgotPasswordValidate = this.post<object, SignInAnswer>(AuthPath.ACCOUNT_FORGOT_VALIDATE);
  forgotPasswordV2 = this.post<object, VerifyCodeAnswer>(AuthPath.ACCOUNT_FORGOT_PASSWORD_V2);
  forgotPasswordValidateV2 = this.post<object, SignInAnswer>(AuthPath.ACCOUNT_FORGOT_PASSWORD_VALIDATE_V2);
  setupPassword = this.post(AuthPath.ACCOUNT_SETUP_PASSWORD);
  changePassword = this.post(AuthPath.ACCOUNT_CHANGE_PASSWORD);
  validatePassword = this.post<object, VerifyCodeAnswer>(AuthPath.ACCOUNT_VALIDATE_PASSWORD, { isQuestion: true });

  // --- One-time code ---

  sendOtp = this.post<object, OtpSentAnswer>(AuthPath.ACCOUNT_SEND_OTP);
  verifyOtp = this.post<object, OtpVerifiedAnswer>(AuthPath.ACCOUNT_VERIFY_OTP);
  failedOtp = this.post(AuthPath.ACCOUNT_FAILED_OTP);

  // --- Phone and e-mail ---

  changePhoneNumber = this.post<object, VerifyCodeAnswer>(AuthPath.ACCOUNT_CHANGE_PHONE_NUMBER);
  changePhoneNumberValidate = this.post(AuthPath.ACCOUNT_CHANGE_PHONE_NUMBER_VALIDATE);
  changePhone = this.post<object, VerifyCodeAnswer>(AuthPath.ACCOUNT_CHANGE_PHONE_V2);
  changePhoneValidate = this.post(AuthPath.ACCOUNT_CHANGE_PHONE_VALIDATE_V2);
  changeEmail = this.post<object, VerifyCodeAnswer>(AuthPath.ACCOUNT_CHANGE_EMAIL);
  changeEmailValidate = this.post(AuthPath.ACCOUNT_CHANGE_EMAIL_VALIDATE_VALIDATE);

  // --- Deletion ---

  checkCanDeleteAccount = this.call<DeletionCheckAnswer>(AuthPath.CHECK_CAN_DELETE_ACCOUNT, { isQuestion: true });
  deleteAccountReason = this.post(AuthPath.ACCOUNT_DELETE_REASSON);
  deleteAccount = this.post<object, DeletionAnswer>(AuthPath.ACCOUNT_DELETE);

  // --- Payment PIN ---

  pinCodeSetup = this.post(AuthPath.ACCOUNT_PINCODE_SETUP);
  pinCodeChange = this.post(AuthPath.ACCOUNT_PINCODE_CHANGE);
  pinCodeValidate = this.post(AuthPath.ACCOUNT_PINCODE_VALIDATE, { isQuestion: true });
  pinCodeForgot = this.post<object, VerifyCodeAnswer>(AuthPath.ACCOUNT_PINCODE_FORGOT);
  pinCodeForgotValidate = this.post(AuthPath.ACCOUNT_PINCODE_FORGOT_VALIDATE);

  // --- Blocking ---

  clientBlockUser = this.post(ProfilePath.CLIENT_BLOCK_USER);
  clientUnBlockUser = this.post(ProfilePath.CLIENT_UNBLOCK_USER);
  clientGetBlockedUserList = this.post(ProfilePath.CLIENT_USER_BLOCKED_LIST);
}
