import i18n from '@/core/i18n/i18n';
import type { UploadedFile } from '@/core/network/answers/files';
import { asFailure, RequestFailure } from '@/core/network/failure';
import { uploadFile } from '@/core/network/upload/mergeUploads';
import type { UploadFile } from '@/core/network/upload/vocabulary';

/** Uploads the files that are new, and returns the records of all in their order. Rejects if any upload fails. */
export async function uploadAll(files: readonly UploadFile[]): Promise<UploadedFile[]> {
  const request = { files };
  try {
    await uploadFile(files, request, 'files');
  } catch (error) {
    const failure = asFailure(error);
    if (['refused', 'cancelled', 'fileGone'].includes(failure.reason)) throw failure;
    // Connection errors show no toast, but the person must know why nothing was sent.
    throw new RequestFailure(failure.reason, { message: i18n.t('error_post_upload_failed') });
  }
  return request.files as UploadedFile[];
}
