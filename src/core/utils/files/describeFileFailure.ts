import i18n from '@/core/i18n/i18n';
import { isDiskFull } from '@/core/platform/room';

const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

/** What to tell the person when a file couldn't be written. */
export const describeFileFailure = (error: unknown, otherwise = messageOf(error)) =>
  isDiskFull(error) ? i18n.t('error_media_disk_full') : otherwise;
