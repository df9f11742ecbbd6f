import type { Envelope } from './answers/envelope';

/** The envelope as it arrives: nothing in it is sure until it has been looked at. */
export type ResponseBody = Partial<Envelope>;

/** Result codes. They travel in the envelope; a few are HTTP statuses, too. */
export const ResponseCode = {
  SUCCESS: 200,
  /** With the next one: an order was made in part, and the failure carries its group. */
  PARTIAL_CONTENT: 206,
  MULTI_STATUS: 207,
  BAD_REQUEST: 400,
  UNAUTHORIZED: 401,
  FORBIDDEN: 403,
  NOT_FOUND: 404,
  PRECONDITION_FAILED: 412,
  UPDATE_CATEGORY_BUSINESS_FAILED: 413,
  QR_LOCKED: 415,
  ERROR_VOUCHER_CODE: 426,
  REQUIRE_UPDATE: 888,
  MAINTENANCE: 999,
  ERROR_CODE_EXPIRED: 2900,
  ERROR_CODE_INVALID: 2901,
  ERROR_USER_FOREVER_BLOCK: 2902,
  ERROR_USER_TEMPORARILY_BLOCK: 2903,
  ERROR_CREATE_SUPPORT_FOLDER_CUSTOMER: 3000,
  ERROR_CREATE_SUPPORT_FOLDER_EXPIRED: 3001,
} as const;

/** Kinds of client; this one is `MOBILE` everywhere, in a browser, too. */
export const AppType = { INSIDE: 1, ADMIN: 2, MOBILE: 3, DESKTOP: 4, WEB: 5 } as const;
