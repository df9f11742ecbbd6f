export type ShareResult = 'shared' | 'dismissed' | 'unavailable';

/** The system's share sheet. */
export interface ShareSheet {
  shareText(content: { message?: string; url?: string; title?: string }): Promise<ShareResult>;
  /** Shares a local file by its URI. */
  shareFile(file: { address: string; mimeType?: string; name?: string; title?: string }): Promise<ShareResult>;
}
