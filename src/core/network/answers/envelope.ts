/** What every HTTP answer and every socket acknowledgement looks like. */
export interface Envelope<Data = unknown> {
  code: number;
  data: Data;
  /** For the person's eyes. */
  message: string;
}

/** A server time: ISO 8601 in UTC with milliseconds, so that texts sort like times. */
export type ServerTime = string;

/** Answers with 999. */
export interface MaintenanceNotice {
  title: string;
  sub_title: string;
  time_title: string;
  time: string;
}

/** Answers with 888. */
export interface UpdateNotice {
  required_update_message: string;
}
