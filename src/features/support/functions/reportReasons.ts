/*
 * Supplies the title and the selectable reasons for each type of report. Both functions look the
 * type up in one table and translate the texts on each call, so they follow the current language.
 * The reasons' keys come from their positions in the table and not from their texts.
 */
import i18n from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { OTHER_REASON, ReportType } from '../constants/reportType';

export interface ReportReason {
  /** The key that is sent. It names a reason only together with the report's type. */
  reason: string;
  title: string;
}

/**
 * Keys by position, for the reasons before the last one. Five keys and the closing OTHER_REASON
 * allow lists of up to six titles.
 */
const REASON_KEYS = ['reasonOne', 'reasonTwo', 'reasonThree', 'reasonFour', 'reasonFive'];

/**
 * The order of the titles decides what is sent: moving one or inserting one before others changes
 * their keys. The map accepts undefined as a key, so a missing type can be looked up without a
 * check.
 */
const reports = new Map<string | undefined, { title: TextKey; reasons: TextKey[] }>([
  [
    ReportType.GROUP_CHAT_REPORT,
    {
      title: 'title_report_group_chat',
      reasons: [
        'title_report_group_chat_reason_one',
        'title_report_group_chat_reason_two',
        'title_report_group_chat_reason_three',
      ],
    },
  ],
  [
    ReportType.EVENT_CHAT_REPORT,
    {
      title: 'title_report_event_chat',
      reasons: [
        'title_report_event_chat_reason_one',
        'title_report_event_chat_reason_two',
        'title_report_event_chat_reason_three',
        'title_report_event_chat_reason_other',
      ],
    },
  ],
  [
    ReportType.MAP_POST_REPORT,
    {
      title: 'title_report_map_post',
      reasons: [
        'title_report_post_1',
        'title_report_post_2',
        'title_report_post_3',
        'title_report_post_4',
        'title_report_post_5',
        'title_report_post_6',
      ],
    },
  ],
  [
    ReportType.MAP_COMMENT_REPORT,
    {
      title: 'title_report_map_comment',
      reasons: [
        'title_report_comment_1',
        'title_report_comment_2',
        'title_report_comment_3',
        'title_report_comment_4',
        'title_report_comment_5',
      ],
    },
  ],
  [
    ReportType.REVIEW_REPORT,
    {
      title: 'title_report_review',
      reasons: [
        'title_report_comment_1',
        'title_report_comment_2',
        'title_report_comment_3',
        'title_report_comment_4',
        'title_report_comment_5',
      ],
    },
  ],
  [
    ReportType.BUSINESS_CARD,
    {
      title: 'title_report_business_card',
      reasons: [
        'title_report_business_card_1',
        'title_report_business_card_2',
        'title_report_business_card_3',
        'title_report_business_card_4',
        'title_report_business_card_5',
        'title_report_business_card_other',
      ],
    },
  ],
]);

export function getReportList(reportType?: string): ReportReason[] {
  // An unknown or missing type gives an empty list.
  const titles = reports.get(reportType)?.reasons ?? [];
  // The three group chat titles get reasonOne, reasonTwo and other. With six titles, indexes 0 to
  // 4 take the five keys and index 5 becomes other.
  return titles.map((title, index) => ({
    reason: index === titles.length - 1 ? OTHER_REASON : REASON_KEYS[index]!,
    title: i18n.t(title),
  }));
}

export function getReportTitle(reportType?: string): string {
  const report = reports.get(reportType);
  return report ? i18n.t(report.title) : '';
}
