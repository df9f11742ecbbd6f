import { code, label, number, orElse, record, text, undecoded, type Decoded } from '../shapes';

/** What every HTTP answer and every socket acknowledgement looks like. */
export interface Envelope<Data = unknown> {
  code: number;
  data: Data;
  /** Shown to the user. */
  message: string;
}

/** The envelope as the app reads it. Each call decodes `data` with its own shape. */
export const ResponseBody = record({
  code: number,
  data: undecoded,
  message: orElse<string | undefined>(text, undefined),
});
export type ResponseBody = Decoded<typeof ResponseBody>;

/** A server time: ISO 8601 in UTC with milliseconds, so the strings sort chronologically. */
export type ServerTime = string;

/** Comes with code 999. */
export const MaintenanceNotice = record({}, { title: label, sub_title: text, time_title: label, time: code });
export type MaintenanceNotice = Decoded<typeof MaintenanceNotice>;

/** Comes with code 888. The message is HTML. */
export const UpdateNotice = record({}, { required_update_message: text });
export type UpdateNotice = Decoded<typeof UpdateNotice>;
