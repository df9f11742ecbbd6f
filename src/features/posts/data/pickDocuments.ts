import i18n from '@/core/i18n/i18n';
import type { LocalFile } from '@/core/platform/files/types';
import { requestImageAndVideoStoragePermission } from '@/core/utils/actions/permissions';
import { showAlertDialog } from '@/core/utils/feedback';
import { MAX_UPLOAD_FILE_SIZE } from '@/core/utils/files/limits';
import { openFilePicker } from '@/features/chatRoom/data/openFilePicker';

const OFFICE = 'application/vnd.openxmlformats-officedocument';

const DOCUMENT_TYPES = [
  'application/pdf',
  'application/zip',
  'text/csv',
  'application/json',
  'application/msword',
  `${OFFICE}.wordprocessingml.document`,
  'application/vnd.ms-powerpoint',
  `${OFFICE}.presentationml.presentation`,
  'application/vnd.ms-excel',
  `${OFFICE}.spreadsheetml.sheet`,
  'text/plain',
];

/** Lets the person pick documents to attach. Resolves with none if they cancel, or if any of them is too large. */
export async function pickDocuments(): Promise<LocalFile[]> {
  if (!(await requestImageAndVideoStoragePermission(true, true))) return [];
  const picked = await openFilePicker({ type: DOCUMENT_TYPES, allowMultiSelection: true });
  if (!picked.some(({ size }) => size > MAX_UPLOAD_FILE_SIZE)) return picked;
  showAlertDialog({
    message: i18n.t('error_max_upload_file_mb_business').format(MAX_UPLOAD_FILE_SIZE / 1024 ** 2),
    buttons: [{ text: i18n.t('btn_alert_dialog_ok') }],
  });
  return [];
}
