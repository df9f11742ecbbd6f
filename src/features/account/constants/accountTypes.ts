/** The kind of a user's account, in the field `acc_type` of a user record. */
export const AccType = { anonymous: 'anonymous', normal: 'normal' } as const;
export type AccType = (typeof AccType)[keyof typeof AccType];

/** What a one-time code or a check of the password is for. The server knows these numbers. */
export enum VerifyCodeType {
  REGISTER = 1,
  LOGIN,
  FORGOT_PASSWORD,
  CHANGE_PASSWORD,
  DEACTIVATE_ACCOUNT,
  DELETE_ACCOUNT,
  CHANGE_PHONE,
  VERIFY_EMAIL,
  FORGOT_PINCODE,
  CHANGE_EMAIL,
}

/** Where the code for a forgotten password goes. */
export const VerifyCodeChannel = { EMAIL: 'EMAIL', PHONE: 'PHONE' } as const;
export type VerifyCodeChannel = (typeof VerifyCodeChannel)[keyof typeof VerifyCodeChannel];

/** The frame of a phone field. */
export enum MyPhoneInputType {
  NONE,
  BORDER,
  LINE,
}
