import i18n from '@/core/i18n/i18n';

const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

/** Browsers name the error; Android only says it in the message. */
const isDiskFull = (error: unknown) =>
  (error instanceof Error && error.name === 'QuotaExceededError') || /ENOSPC|No space left/i.test(messageOf(error));

/** What to tell the person when a file couldn't be written. */
export const describeFileFailure = (error: unknown, otherwise = messageOf(error)) =>
  isDiskFull(error) ? i18n.t('error_media_disk_full') : otherwise;
