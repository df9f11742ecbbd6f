import type { UploadedFile } from '@/core/network/answers/files';
import { reasonOf } from '@/core/network/failure';
import { isLocalUrl } from '@/core/network/mediaUrls';
import { uploadApi } from '@/core/network/services/registry';
import type { FileSource, ImageSource, UploadFile } from '@/core/network/upload/vocabulary';
import { myEmitter } from '@/core/utils/emitter';

/** On the app's event bus. Only the first is sent, with the file's id and the part of it that has gone up. */
export const FileEvent = {
  UPLOAD_PROGRESS: 'UPLOAD_PROGRESS',
  DOWNLOAD_PROGRESS: 'DOWNLOAD_PROGRESS',
  CLIENT_DRAG_FILE: 'CLIENT_DRAG_FILE',
} as const;

/** By file: the part that has gone up, from 0 to 1. */
const progressUploadFileChat = new Map<string, number>();

/** Names come from an upload as they stand in addresses. */
function decoded(name: string) {
  try {
    return decodeURIComponent(name);
  } catch {
    // "50% off.pdf" is no escape.
    return name;
  }
}

/** Uploads single files and says how far they are. */
export const FileStore = {
  progressUploadFileChat,

  getUploadProgress: (id: string | number) => progressUploadFileChat.get(String(id)) || undefined,

  reset: () => progressUploadFileChat.clear(),

  /** The server's record of the file, or the file itself when it lies there already. Empty when the upload fails. */
  async handleUploadFileChat<File extends UploadFile>(
    file: File,
    source: FileSource,
    abortController?: AbortController,
    imageSource?: ImageSource,
    useSmallThumb?: boolean,
  ): Promise<File | Partial<UploadedFile>> {
    if (!isLocalUrl(file.url)) return file;
    const id = String(file.id);
    progressUploadFileChat.set(id, 0);
    const onUploadProgress = (sent: number, total: number | undefined) => {
      const progress = Math.min(sent / (total || 1), 1);
      progressUploadFileChat.set(id, progress);
      myEmitter.emit(FileEvent.UPLOAD_PROGRESS, { id: file.id, progress });
    };
    try {
      const config = { signal: abortController?.signal, onUploadProgress };
      const [stored] = await uploadApi.uploadFiles([file], source, config, imageSource, useSmallThumb);
      if (!stored) return {};
      const { origin_name = '', search_text = '' } = stored;
      return { ...stored, origin_name: decoded(origin_name), search_text: decoded(search_text) };
    } catch (error) {
      console.debug('CheckUpload: a file did not reach the server', reasonOf(error));
      return {};
    } finally {
      progressUploadFileChat.delete(id);
    }
  },
};
