import i18n from '@/core/i18n/i18n';

/**
 * - `refused`: the server answered, and its envelope says no; only then is there a `code` to tell cases apart by
 * - `status`: an HTTP status instead of an envelope
 * - `unreadable`: an answer without an envelope, such as a hotel's sign-in page
 * - `offline`, `unanswered`, `timeout`: nothing came
 * - `cancelled`: nobody waits for it any more
 */
export type FailureReason = 'refused' | 'status' | 'unreadable' | 'offline' | 'unanswered' | 'timeout' | 'cancelled';

interface FailureRecord {
  code?: number;
  data?: unknown;
  /** For the person's eyes; without one there is nothing to tell. */
  message?: string;
}

/** How a call over HTTP or over the socket fails. `showError(failure.message)` is all that most callers do with it. */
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

/** The line is fine, but something on the way or at the server is not. */
export const brokenFailure = (reason: FailureReason) =>
  new RequestFailure(reason, { message: i18n.t('error_view_file_error') });

/** For `catch (error)`: a fault in the app's own code is told like a failure, and stands in the console. */
export function asFailure(error: unknown): RequestFailure {
  if (error instanceof RequestFailure) return error;
  console.error('CheckRequest', error);
  return brokenFailure('unreadable');
}

/** What a diagnostic line may say of a failure: its data and text can be personal. */
export const reasonOf = (error: unknown) => (error instanceof RequestFailure ? error.reason : error);
