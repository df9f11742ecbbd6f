import i18n from '@/core/i18n/i18n';
import { RequestFailure } from '@/core/network/failure';
import { uploadInTurn } from '@/core/network/upload/uploadInTurn';
import { FileSource, type UploadFile } from '@/core/network/upload/vocabulary';
import { isLocalUrl } from '@/core/utils/files/mediaUrls';
import { cloneObject } from '@/core/utils/objects';
import { FileStore } from '@/features/chat/data/sending/fileStore';

/** A copy of the list in which every file is on the server. Throws at the first that doesn't get there. */
export async function checkAndUploadFiles<List extends readonly UploadFile[] | null | undefined>(
  files: List,
  source = FileSource.DEFAULT,
) {
  if (!files?.length) return files;
  return uploadInTurn<UploadFile, object>(`card ${source}`, cloneObject([...files]), async file => {
    if (!isLocalUrl(file.url)) return file;
    const stored = await FileStore.handleUploadFileChat(file, source);
    if (stored.url) return stored;
    const message = i18n.t(FileStore.isMissing(file) ? 'error_upload_file_gone' : 'error_upload_file');
    throw new RequestFailure('unanswered', { message });
  });
}
