/** What another app's share sheet handed to this one. */
export interface SharedData {
  text?: string;
  /** File references to pass to `getFilesInfo`. */
  files?: string[];
}

export interface SharedFileInfo {
  name: string;
  /** A local URI to read the file from. */
  uri: string;
  mimeType?: string;
  /** In bytes. */
  size?: number;
}

export interface ShareDataModule {
  /** False on platforms where other apps can't share into this one. */
  readonly available: boolean;
  /** The share that launched the app. Returned once; later calls resolve to undefined. */
  getSharedData(): Promise<SharedData | undefined>;
  /** Calls the listener for each share that arrives while the app runs. Returns an unsubscribe function. */
  onShareReceived(listener: (data: SharedData) => void): () => void;
  /** One result per reference, in the same order. */
  getFilesInfo(files: string[]): Promise<SharedFileInfo[]>;
}
