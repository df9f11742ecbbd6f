import { getFileName, getMimeType } from '@/core/utils/files';
import { uploadApi } from '../services/registry';
import type { FilePiece, OnFileStatus } from '../services/upload';
import { addressToSend } from './appendFile';
import { FileSource, FileStatus, localAddress, type UploadFile } from './vocabulary';

/** The pieces in which a file travels: one, since servers take files whole. */
export async function processFile(file: UploadFile): Promise<FilePiece[]> {
  const uri = await addressToSend(localAddress(file));
  return [{ uri, name: getFileName(file.name), type: getMimeType(file.name || uri), totalSize: file.size }];
}

/** Sends one file after the other and tells how each fares. One that fails doesn't stop the next. */
export async function uploadFiles(
  files: readonly UploadFile[] | null | undefined,
  onStatus?: OnFileStatus,
  source = FileSource.DEFAULT,
): Promise<void> {
  for (const file of files ?? []) {
    try {
      for (const piece of await processFile(file)) await uploadApi.uploadChunkFile(piece, onStatus, source);
      onStatus?.(file.uri ?? '', FileStatus.SUCCESS);
    } catch {
      onStatus?.(file.uri ?? '', FileStatus.FAILED);
    }
  }
}
