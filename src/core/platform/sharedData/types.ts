/** What another app's share sheet handed to this one. */
export interface SharedData {
  text?: string;
  /** References, for `getFilesInfo`. */
  files?: string[];
}

export interface SharedFileInfo {
  name: string;
  /** Where it can be read from, on this device. */
  uri: string;
  mimeType?: string;
  /** In bytes. */
  size?: number;
}

export interface ShareDataModule {
  /** False where other apps can't share into this one: then nothing ever comes. */
  readonly available: boolean;
  /** The share that started the app. It is given once: who asks again gets nothing. */
  getSharedData(): Promise<SharedData | undefined>;
  /** Tells each share that arrives while the app runs. Returns the way to stop. */
  onShareReceived(listener: (data: SharedData) => void): () => void;
  /** One record a reference, in their order. */
  getFilesInfo(files: string[]): Promise<SharedFileInfo[]>;
}
