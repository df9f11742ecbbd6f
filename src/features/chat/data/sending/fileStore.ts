import i18n from '@/core/i18n/i18n';
import type { UploadedFile } from '@/core/network/answers/files';
import { reasonOf } from '@/core/network/failure';
import { uploadApi } from '@/core/network/services/registry';
import { decodeUploadedName } from '@/core/network/upload/mergeUploads';
import { FileSource, localAddress, type ImageSource, type UploadFile } from '@/core/network/upload/vocabulary';
import { sentPictures } from '@/core/platform/gallery/sentPictures';
import { personal } from '@/core/storage/personal';
import { myEmitter } from '@/core/utils/emitter';
import { showError } from '@/core/utils/feedback';
import { isLocalUrl } from '@/core/utils/files/mediaUrls';

/** Events on `myEmitter`. Only `UPLOAD_PROGRESS` is emitted so far. */
export const FileEvent = {
  UPLOAD_PROGRESS: 'UPLOAD_PROGRESS',
  DOWNLOAD_PROGRESS: 'DOWNLOAD_PROGRESS',
  CLIENT_DRAG_FILE: 'CLIENT_DRAG_FILE',
} as const;

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    [FileEvent.UPLOAD_PROGRESS]: { id: UploadFile['id']; progress: number };
  }
}

/** The progress of each running upload, from 0 to 1, by file id. */
const progressUploadFileChat = new Map<string, number>();

/** The addresses of files that were no longer on the device when they should go up. */
const missing = personal(new Set<UploadFile['url']>());

/** Uploads single files and reports their progress. */
export const FileStore = {
  progressUploadFileChat,

  getUploadProgress: (id: string | number) => progressUploadFileChat.get(String(id)) || undefined,

  isMissing: ({ url }: UploadFile) => missing.has(url),

  /** For a press on "Try again", which won't help then. */
  tellMissing(files: readonly UploadFile[] | null | undefined) {
    if (files?.some(FileStore.isMissing)) showError(i18n.t('error_upload_file_gone'));
  },

  reset: () => progressUploadFileChat.clear(),

  /** Resolves with the server's record, with the file itself if it isn't local, or with `{}` if the upload fails. */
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
      // A form needs its photos until it is saved.
      if (source !== FileSource.DEFAULT) sentPictures.release(localAddress(file));
      return {
        ...stored,
        origin_name: decodeUploadedName(stored.origin_name ?? ''),
        search_text: decodeUploadedName(stored.search_text ?? ''),
      };
    } catch (error) {
      const reason = reasonOf(error);
      console.debug('CheckUpload: a file did not reach the server', reason);
      if (reason === 'fileGone') missing.add(file.url);
      return {};
    } finally {
      progressUploadFileChat.delete(id);
    }
  },
};
