import i18n from '@/core/i18n/i18n';
import { ResponseCode } from './envelope';

/**
 * - `refused`: the response envelope has an error `code`
 * - `status`: an HTTP error status
 * - `unreadable`: the response isn't valid, such as a captive portal's page
 * - `offline`, `unanswered`, `timeout`: no response arrived
 * - `cancelled`: the request was aborted, or the user signed out
 * - `fileGone`: the file to send is no longer on the device
 */
export type FailureReason =
  | 'refused'
  | 'status'
  | 'unreadable'
  | 'offline'
  | 'unanswered'
  | 'timeout'
  | 'cancelled'
  | 'fileGone';

interface FailureRecord {
  code?: number;
  data?: unknown;
  /** Shown to the user. Without it, nothing is shown. */
  message?: string;
}

/** The error of a failed HTTP or socket request. Most callers just call `showError(failure.message)`. */
export class RequestFailure extends Error {
  readonly code?: number;
  readonly data?: unknown;

  constructor(
    readonly reason: FailureReason,
    { code, data, message = '' }: FailureRecord = {},
  ) {
    super(message);
    this.name = 'RequestFailure';
    this.code = code;
    this.data = data;
  }
}

export const offlineFailure = () => new RequestFailure('offline', { message: i18n.t('error_app_network_error') });

/** For when the device is online but the server, or something in between, misbehaves. */
export const brokenFailure = (reason: FailureReason) =>
  new RequestFailure(reason, { message: i18n.t('error_view_file_error') });

/** For `catch (error)`: logs an unexpected error and converts it to a generic `RequestFailure`. */
export function asFailure(error: unknown): RequestFailure {
  if (error instanceof RequestFailure) return error;
  console.error('CheckRequest', error);
  return brokenFailure('unreadable');
}

/** The part of a failure that is safe to log: its data and message can be personal. */
export const reasonOf = (error: unknown) => (error instanceof RequestFailure ? error.reason : error);

const NO_ANSWER = new Set<FailureReason>(['offline', 'unanswered', 'timeout']);

/** Nothing came back, as on a bad line. The server may have done the work all the same. */
export const hasNoAnswer = (error: unknown) => error instanceof RequestFailure && NO_ANSWER.has(error.reason);

/** 4xx codes, and the 29xx ones for one-time codes and blocked accounts. */
const REFUSALS = new Set([4, 29]);

/** Only such a code proves that the server has stored nothing. After any other failure it may have done the work. */
export const isRefusal = (error: unknown) =>
  error instanceof RequestFailure && error.reason === 'refused' && REFUSALS.has(Math.floor((error.code ?? 0) / 100));

/** The server has no such thing: it was deleted, here or elsewhere, or this person may no longer see it. */
export const isGone = (error: unknown) => isRefusal(error) && asFailure(error).code === ResponseCode.NOT_FOUND;

/**
 * For the deletion of one thing. If it is gone already, it counts as deleted, with no answer: the response to an earlier
 * request may have been lost, or another device was faster. Of several things, only one may be gone.
 */
export const unlessGone = <Answer>(deletion: Promise<Answer>): Promise<Answer | undefined> =>
  deletion.catch((error: unknown) => {
    if (isGone(error)) return undefined;
    throw error;
  });
