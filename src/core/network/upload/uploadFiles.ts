import { getMimeType } from '@/core/utils/files/kinds';
import { getFileName } from '@/core/utils/files/paths';
import { uploadApi } from '../services/registry';
import type { FilePiece, OnFileStatus } from '../services/upload';
import { addressToSend } from './appendFile';
import { FileSource, FileStatus, localAddress, type UploadFile } from './vocabulary';

/** Always returns a single piece, because the server takes files whole. */
export async function processFile(file: UploadFile): Promise<FilePiece[]> {
  const uri = await addressToSend(localAddress(file));
  return [{ uri, name: getFileName(file.name), type: getMimeType(file.name || uri), totalSize: file.size }];
}

/** Uploads the files one by one and reports each status. A failure doesn't stop the rest. */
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
