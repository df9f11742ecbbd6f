import { brokenFailure, RequestFailure } from '@/core/network/failure';
import { uploadApi } from '@/core/network/services/registry';
import { isStored, withStored } from '@/core/network/upload/storedFiles';
import { FileSource, type UploadFile } from '@/core/network/upload/vocabulary';
import { latest } from '@/core/utils/generation';

/** Uploads the files in one request. */
export async function uploadNew(files: readonly UploadFile[]): Promise<UploadFile[]> {
  if (files.length === 0) return [];
  const isWanted = latest();
  const uploaded = await uploadApi.uploadFiles(files, FileSource.DEFAULT);
  // After a sign-out, the next step would be sent as the next user.
  if (!isWanted()) throw new RequestFailure('cancelled');
  if (uploaded.length < files.length) throw brokenFailure('unreadable');
  return uploaded;
}

/** Uploads the new files of a form, and puts the stored ones back at the places that the form gave them. */
export async function uploadSelected(
  selected: readonly UploadFile[],
  stored: readonly UploadFile[] = [],
): Promise<UploadFile[]> {
  return withStored(await uploadNew(selected.filter(file => !isStored(file))), selected, stored);
}
