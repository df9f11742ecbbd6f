import type { TextKey } from './texts';

/** The envelope codes that the app tells apart. */
export const Code = {
  SUCCESS: 200,
  BAD_REQUEST: 400,
  UNAUTHORIZED: 401,
  FORBIDDEN: 403,
  NOT_FOUND: 404,
  CONFLICT: 409,
  PRECONDITION_FAILED: 412,
  TOO_MANY: 429,
  FAILED: 500,
  REQUIRE_UPDATE: 888,
  MAINTENANCE: 999,
  CODE_EXPIRED: 2900,
  CODE_INVALID: 2901,
  BLOCKED_FOREVER: 2902,
  BLOCKED_FOR_A_TIME: 2903,
  /** A folder's own staff can't begin a customer's chat with it. */
  STAFF_IS_NO_CUSTOMER: 3000,
} as const;

/** Ends a call with an envelope that says no. Nothing that the call has written stays. */
export class Refusal extends Error {
  constructor(
    readonly code: number,
    readonly text: TextKey,
    readonly data: unknown = null,
  ) {
    super(text);
  }
}

export const badRequest = (text: TextKey = 'bad_request') => new Refusal(Code.BAD_REQUEST, text);
export const forbidden = (text: TextKey = 'forbidden') => new Refusal(Code.FORBIDDEN, text);
export const notFound = (text: TextKey = 'not_found') => new Refusal(Code.NOT_FOUND, text);
/** The sign-in itself is refused; over HTTP it also goes out with the status 401. */
export const signInNeeded = () => new Refusal(Code.UNAUTHORIZED, 'sign_in_needed');
