/** What can be reported. The value is sent as `report_type`. */
export const ReportType = {
  GROUP_CHAT_REPORT: 'GROUP',
  EVENT_CHAT_REPORT: 'EVENT',
  MAP_POST_REPORT: 'MAP_POST',
  MAP_COMMENT_REPORT: 'MAP_COMMENT',
  BUSINESS_CARD: 'BUSINESS_CARD',
  REVIEW_REPORT: 'REVIEW',
} as const;
export type ReportType = (typeof ReportType)[keyof typeof ReportType];

/** The last reason of every list, and the only one that asks for details. */
export const OTHER_REASON = 'other';
