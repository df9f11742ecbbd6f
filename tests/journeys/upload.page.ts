// The app's way of sending a file, on a page without screens.
import { uploadApi } from '@/core/network/services/registry';
import { FileSource } from '@/core/network/upload/vocabulary';
import { files } from '@/core/platform/files';
import { setToken } from '@/core/storage/signInKeys';

let kept = { uri: '', name: '' };
let stop = new AbortController();

const sender = {
  setToken,
  /** How much has gone up, from 0 to 1. */
  share: 0,
  async keep(file: File) {
    kept = await files.keep(file, file.name);
  },
  /** Ends with the stored name, or with the reason why there is none. */
  send() {
    stop = new AbortController();
    const onUploadProgress = (sent: number, total = Infinity) => void (sender.share = sent / total);
    // The test holds the line still for as long as its checks take.
    const config = { signal: stop.signal, onUploadProgress, timeout: 600_000 };
    return uploadApi.uploadFiles([kept], FileSource.CHAT, config).then(
      ([stored]) => stored!.url,
      (failure: { reason: string }) => failure.reason,
    );
  },
  stop: () => stop.abort(),
};

export type Sender = typeof sender;

Object.assign(globalThis, { sender });
