export type ShareResult = 'shared' | 'dismissed' | 'unavailable';

/** The system's own sheet that hands something to another app. */
export interface ShareSheet {
  shareText(content: { message?: string; url?: string; title?: string }): Promise<ShareResult>;
  /** A file of this device, by its local address. */
  shareFile(file: { address: string; mimeType?: string; name?: string; title?: string }): Promise<ShareResult>;
}
