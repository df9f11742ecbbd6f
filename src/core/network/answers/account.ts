import type { ServerTime } from './envelope';

/** A sign-in of any kind: by password, by registration, after a reset, or as a guest. */
export interface SignInAnswer {
  token: string;
  refresh_token?: string;
  expired_at: ServerTime;
  uid: string;
  salt?: string;
}

export interface TokenRefreshAnswer {
  token: string;
  refresh_token: string;
  expired_at: ServerTime;
}

/** The first step of a two-step login or registration. */
export interface SaltedStepAnswer {
  salt: string;
  verify_code: string;
}

/** A handle that the second step of the same flow hands back. */
export interface VerifyCodeAnswer {
  verify_code: string;
}

export interface OtpSentAnswer {
  otp: { id: string };
}

export interface OtpVerifiedAnswer {
  token: string;
}

/** What still stands in the way of deleting the account. */
export interface DeletionCheckAnswer {
  have_active_kiosk_groups: boolean;
  have_user_businesses: boolean;
  have_waiting_bookings: boolean;
}

export interface DeletionAnswer {
  execute_at: ServerTime;
  delete_execute_days: number;
}
