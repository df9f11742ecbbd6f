/*
 * Hands text or a file to the browser's share dialog through `share`, which turns a missing or
 * refusing `canShare` into 'unavailable'.
 */
import { files } from '../files';
import type { ShareResult, ShareSheet } from './types';

async function share(data: ShareData): Promise<ShareResult> {
  if (!globalThis.navigator?.canShare?.(data)) return 'unavailable';
  try {
    await navigator.share(data);
    return 'shared';
  } catch (error) {
    // Closing the dialog rejects with `AbortError`, which is an outcome here and no failure.
    if (error instanceof DOMException && error.name === 'AbortError') return 'dismissed';
    throw error;
  }
}

export const shareSheet: ShareSheet = {
  // Empty fields are left out: an empty message with a URL passes on the URL alone.
  shareText: ({ message, url, title }) =>
    share({ ...(message && { text: message }), ...(url && { url }), ...(title && { title }) }),
  async shareFile({ address, mimeType, name, title }) {
    const body = await files.readBlob(address, mimeType);
    const file = new File([body], name ?? address.split('/').pop() ?? '', { type: body.type });
    return share({ files: [file], ...(title && { title }) });
  },
};
