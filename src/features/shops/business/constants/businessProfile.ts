export const BusinessLinkType = {
  WEBSITE: 'WEBSITE',
  INSTAGRAM: 'INSTAGRAM',
  NAVER: 'NAVER',
  YOUTUBE: 'YOUTUBE',
} as const;
export type BusinessLinkType = (typeof BusinessLinkType)[keyof typeof BusinessLinkType];

/** Names of businesses and products hold none of these characters. */
export const REGEX_BUSINESS_NAME = /^[^@#$%^&+=!'?*:;]*$/;
