import { flag, handle, id, idAsSent, number, orElse, record, time, token, type Decoded } from '../shapes';

/** A sign-in of any kind: by password, by registration, after a reset, or as a guest. */
export const SignInAnswer = record({ token }, { uid: id, refresh_token: token, expired_at: time, salt: handle });
export type SignInAnswer = Decoded<typeof SignInAnswer>;

export const TokenRefreshAnswer = record({ token }, { refresh_token: token, expired_at: time });
export type TokenRefreshAnswer = Decoded<typeof TokenRefreshAnswer>;

/** The first step of a two-step login or registration. */
export const SaltedStepAnswer = record({ salt: orElse(handle, ''), verify_code: orElse(handle, '') });
export type SaltedStepAnswer = Decoded<typeof SaltedStepAnswer>;

/** A handle to send back in the flow's second step. A back-end that doesn't need one may omit it. */
export const VerifyCodeAnswer = orElse(record({ verify_code: handle }), { verify_code: '' });
export type VerifyCodeAnswer = Decoded<typeof VerifyCodeAnswer>;

export const OtpSentAnswer = record({ otp: record({ id: idAsSent }) });
export type OtpSentAnswer = Decoded<typeof OtpSentAnswer>;

export const OtpVerifiedAnswer = record({ token });
export type OtpVerifiedAnswer = Decoded<typeof OtpVerifiedAnswer>;

/** The conditions that block deleting the account. */
export const DeletionCheckAnswer = orElse(
  record({}, { have_active_kiosk_groups: flag, have_user_businesses: flag, have_waiting_bookings: flag }),
  {},
);
export type DeletionCheckAnswer = Decoded<typeof DeletionCheckAnswer>;

/** The account is deleted by then, so an unreadable answer must not fail the call. */
export const DeletionAnswer = orElse(record({}, { execute_at: time, delete_execute_days: number }), {});
export type DeletionAnswer = Decoded<typeof DeletionAnswer>;
