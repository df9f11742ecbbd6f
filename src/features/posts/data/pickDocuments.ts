/*
 * Asks for storage permission, opens the system's file picker and merges the result into the files
 * that are attached already. A refusal or an error becomes an empty pick, so the caller gets its
 * attached files back either way. Copies that don't make it into the result are removed from the
 * app's storage.
 */
import i18n from '@/core/i18n/i18n';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import { files } from '@/core/platform/files';
import { MIME_TYPES } from '@/core/platform/files/mimeTypes';
import type { LocalFile } from '@/core/platform/files/types';
import { openFilePicker } from '@/core/utils/actions/openFilePicker';
import { requestImageAndVideoStoragePermission } from '@/core/utils/actions/permissions';
import { showAlertDialog, showError } from '@/core/utils/feedback';
import { describeFileFailure } from '@/core/utils/files/describeFileFailure';
import { MAX_UPLOAD_FILE_SIZE } from '@/core/utils/files/limits';
import { addDocuments } from '../functions/postForm';

const DOCUMENT_TYPES = [
  ...['pdf', 'doc', 'docx', 'ppt', 'pptx', 'xls', 'xlsx', 'txt'].map(extension => MIME_TYPES.get(extension)!),
  'application/zip',
  'application/json',
  'text/csv',
  // Android's name for CSV.
  'text/comma-separated-values',
];

const explainSizeLimit = () =>
  showAlertDialog({
    message: i18n.t('error_max_upload_file_mb_business').format(MAX_UPLOAD_FILE_SIZE / 2 ** 20),
    buttons: [{ text: i18n.t('btn_alert_dialog_ok') }],
  });

async function openPicker(moreTypes: readonly string[]) {
  try {
    if (!(await requestImageAndVideoStoragePermission(true, true))) return [];
    // The `await` keeps a rejection of the picker inside this `try`; a bare `return` would let it
    // escape to the caller.
    return await openFilePicker({ type: [...DOCUMENT_TYPES, ...moreTypes], allowMultiSelection: true });
  } catch (error) {
    showError(describeFileFailure(error, i18n.t('error_view_file_error')));
    return [];
  }
}

/**
 * Lets the person pick documents, and resolves with all that are attached then. One file over the limit drops the whole
 * pick.
 */
export async function pickDocuments<File extends UploadFile>(
  getAttached: () => readonly File[],
  moreTypes: readonly string[] = [],
) {
  const picked = await openPicker(moreTypes);
  const isTooLarge = picked.some(({ size }) => size > MAX_UPLOAD_FILE_SIZE);
  if (isTooLarge) explainSizeLimit();
  // Attached files are read only now, so changes made while the picker was open count.
  // `addDocuments` hands back the same objects, which the clean-up relies on: it compares by
  // identity, and after an oversized pick it removes all the picked copies.
  const list = addDocuments<File | LocalFile>(getAttached(), isTooLarge ? [] : picked);
  // The picker has copied every file into the app's storage.
  void Promise.allSettled(picked.filter(file => !list.includes(file)).map(({ uri }) => files.remove(uri)));
  return list;
}
