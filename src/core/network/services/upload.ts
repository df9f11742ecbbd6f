/*
 * Sends files to the file server as multipart forms: ordinary files, avatars, or one piece of a
 * large file. Each public method builds its form and passes it to `send`, which posts it and then
 * has the platform forget it; the raw answer is decoded afterwards. Only `uploadFiles` also notes
 * which local file became which upload.
 */
import { files } from '@/core/platform/files';
import { sentPictures } from '@/core/platform/gallery/sentPictures';
import { AvatarUploadAnswer, UploadAnswer, type UploadedFile } from '../answers/files';
import type { RequestConfig } from '../httpClient';
import { decode } from '../shapes';
import { addressToSend, appendFile } from '../upload/appendFile';
import { noteUploads } from '../upload/uploadedAs';
import { FileSource, FileStatus, localAddress, type ImageSource, type UploadFile } from '../upload/vocabulary';
import { Service } from './Service';

export const UploadPath = {
  UPLOAD: 'upload',
  UPLOAD_AVATAR: 'upload-avatar',
} as const;

/** A file, or the part of one between two byte offsets. */
export interface FilePiece {
  uri: string;
  name: string;
  type: string;
  totalSize?: number | null;
  start?: number;
  /**
   * Exclusive: the length of a piece is `end - start`.
   */
  end?: number;
}

/** `percent` is omitted for the final status. */
export type OnFileStatus = (address: string, status: FileStatus, percent?: number) => void;

/**
 * Measures against the piece, not the whole file. For `start` 1000, `end` 3000 and 500 bytes sent,
 * `whole` is 2000 and the result 25.
 */
function percentOf({ start = 0, end }: FilePiece, sent: number, total: number | undefined) {
  const whole = end ? end - start : total || 1;
  return Math.round((sent / whole) * 100);
}

export class UploadApisImpl extends Service {
  private async send(path: string, form: FormData, config?: RequestConfig): Promise<unknown> {
    try {
      // The `await` matters: without it, `finally` would run while the form is still being sent.
      return await this.apis.post(path, form, config);
    } finally {
      // Runs after a failed request too.
      await files.forgetForm(form);
    }
  }

  /** Resolves with one record per file, in order. `imageSource` and `useSmallThumb` default to the first file's. */
  async uploadFiles(
    files: readonly UploadFile[],
    source: FileSource,
    config?: RequestConfig,
    imageSource: ImageSource | undefined = files[0]?.imageSource,
    useSmallThumb: boolean | undefined = files[0]?.useSmallThumb,
  ): Promise<UploadedFile[]> {
    const form = new FormData();
    for (const file of files) {
      // Files are awaited one by one, so the form keeps their order, on which the pairing by index
      // below depends.
      const uri = await addressToSend(localAddress(file), file.file_type);
      // `||` makes an empty name fall back as well.
      await appendFile(form, 'files', { uri, name: file.name || file.origin_name });
    }
    form.append('source', String(source));
    if (imageSource) form.append('image_source', imageSource);
    if (useSmallThumb) form.append('use_small_thumb', 'true');
    const uploaded = decode(UploadAnswer, await this.send(UploadPath.UPLOAD, form, config));
    noteUploads(files, uploaded);
    for (const [i, { url }] of uploaded.entries()) {
      // Not awaited, and a rejection is only logged, so a failed note doesn't fail an upload that
      // succeeded.
      const noting = sentPictures.noteSent(localAddress(files[i] ?? {}), url);
      noting.catch(() => console.debug('A sent photo could not be noted.'));
    }
    return uploaded;
  }

  async uploadAvatar(
    files: readonly UploadFile[],
    source: FileSource,
    config?: RequestConfig,
  ): Promise<AvatarUploadAnswer> {
    const form = new FormData();
    for (const { uri, name, type } of files) await appendFile(form, 'files', { uri: uri ?? '', name, type });
    form.append('source', String(source));
    return decode(AvatarUploadAnswer, await this.send(UploadPath.UPLOAD_AVATAR, form, config));
  }

  async uploadChunkFile(
    piece: FilePiece,
    onStatus?: OnFileStatus,
    source = FileSource.DEFAULT,
    config?: RequestConfig,
  ): Promise<UploadedFile[]> {
    const form = new FormData();
    await appendFile(form, 'files', piece);
    form.append('source', String(source));
    const answer = await this.send(UploadPath.UPLOAD, form, {
      ...config,
      // Placed after `...config`, so it replaces a progress handler given there. Only `LOADING` is
      // reported; the final status is left to the caller.
      onUploadProgress: (sent, total) => onStatus?.(piece.uri, FileStatus.LOADING, percentOf(piece, sent, total)),
    });
    return decode(UploadAnswer, answer);
  }
}
