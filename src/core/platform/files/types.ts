/** A file of the app's own. Its address holds after a restart, until the file is removed. */
export interface LocalFile {
  /** Begins with "file://" on every platform. */
  uri: string;
  name: string;
  /** In bytes. */
  size: number;
  /** MIME type; empty when nobody knows it. */
  type: string;
}

export interface DownloadOptions {
  headers?: Record<string, string>;
  signal?: AbortSignal;
  /** `total` is 0 while the server has not said how much will come. */
  onProgress?: (received: number, total: number) => void;
}

/**
 * The app's own files: on Android its private folders, in a browser its private file system.
 * Every address is a text that begins with "file://". Another app's content address ("content://") can be read, too.
 */
export interface Files {
  /** Where files go that the system may delete when space runs short; no "/" at the end. */
  readonly cacheFolder: string;
  /** Where files stay until the app removes them; no "/" at the end. */
  readonly documentFolder: string;

  exists(uri: string): Promise<boolean>;
  /** Nothing when there is no such file. */
  info(uri: string): Promise<LocalFile | undefined>;
  /** Names of what lies in a folder; empty when there is no such folder. */
  list(folder: string): Promise<string[]>;
  /** Makes the folder and those above it; one that exists stays as it is. */
  makeFolder(folder: string): Promise<void>;

  /** Replaces what stood there; missing folders are made. */
  writeText(uri: string, text: string): Promise<void>;
  writeBase64(uri: string, base64: string): Promise<void>;
  copy(from: string, to: string): Promise<void>;
  move(from: string, to: string): Promise<void>;
  /** A file that isn't there counts as removed; a folder goes with all that it holds. */
  remove(uri: string): Promise<void>;

  readText(uri: string): Promise<string>;
  readBase64(uri: string): Promise<string>;
  /** A piece of a file, without holding the rest in memory. `end` is not part of it. */
  readSlice(uri: string, start: number, end: number): Promise<Uint8Array<ArrayBuffer>>;
  /** The file as a Blob that reads from the disk when it is read itself. */
  readBlob(uri: string, type?: string): Promise<Blob>;
  /** Adds a file to an upload's form. Its body is streamed from the disk while it is sent. */
  appendToForm(form: FormData, field: string, file: Pick<LocalFile, 'uri' | 'name' | 'type'>): Promise<void>;

  /**
   * Copies what a person has picked, or what another app has handed over, into the app's own files:
   * its address then holds after a restart, and a failed message can be sent again with its picture.
   */
  keep(source: string | Blob, name: string, type?: string): Promise<LocalFile>;

  /** Streams a file from the network to the disk. Fails unless the answer is 200 with a body; nothing is left then. */
  download(url: string, to: string, options?: DownloadOptions): Promise<LocalFile>;

  /**
   * An address that pictures, players and links can load. On Android that is the file's own; a browser needs
   * another one for as long as the page is open. Other addresses come back unchanged. See `useViewableUri`.
   */
  viewableUri(uri: string): Promise<string>;

  /** Removes everything that the app has kept, at sign-out for example. */
  clear(): Promise<void>;
}
