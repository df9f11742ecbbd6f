/** Result codes in the response envelope. A few are also used as HTTP statuses. */
export const ResponseCode = {
  SUCCESS: 200,
  /** 206 and 207: an order was only partly created, and the failure's data holds its group. */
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

/** Client types. This app always sends `MOBILE`, in a browser too. */
export const AppType = { INSIDE: 1, ADMIN: 2, MOBILE: 3, DESKTOP: 4, WEB: 5 } as const;
