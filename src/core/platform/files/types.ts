/** A file in the app's storage. Its URI stays valid across restarts, until the file is removed. */
export interface LocalFile {
  /** Begins with "file://" on every platform. */
  uri: string;
  name: string;
  /** In bytes. */
  size: number;
  /** MIME type; empty if unknown. */
  type: string;
}

export interface DownloadOptions {
  headers?: Record<string, string>;
  signal?: AbortSignal;
  /** `total` is 0 if the server sent no content length. */
  onProgress?: (received: number, total: number) => void;
}

/**
 * The app's file storage: private folders on Android, the origin private file system in a browser. All URIs start with
 * "file://". Other apps' "content://" URIs can be read too.
 */
export interface Files {
  /** Where files go that the system may delete when space runs short; no "/" at the end. */
  readonly cacheFolder: string;
  /** Where files stay until the app removes them; no "/" at the end. */
  readonly documentFolder: string;

  exists(uri: string): Promise<boolean>;
  /** Resolves to undefined if the file doesn't exist. */
  info(uri: string): Promise<LocalFile | undefined>;
  /** The names of a folder's entries; empty if the folder doesn't exist. */
  list(folder: string): Promise<string[]>;
  /** Creates the folder and its parents. Does nothing if it exists. */
  makeFolder(folder: string): Promise<void>;

  /** Overwrites an existing file and creates missing folders. */
  writeText(uri: string, text: string): Promise<void>;
  writeBase64(uri: string, base64: string): Promise<void>;
  copy(from: string, to: string): Promise<void>;
  move(from: string, to: string): Promise<void>;
  /** Removes a file, or a folder recursively. A missing file is not an error. */
  remove(uri: string): Promise<void>;

  readText(uri: string): Promise<string>;
  readBase64(uri: string): Promise<string>;
  /** Reads a byte range without loading the whole file. `end` is exclusive. */
  readSlice(uri: string, start: number, end: number): Promise<Uint8Array<ArrayBuffer>>;
  /** The file as a Blob whose content is read from disk lazily. */
  readBlob(uri: string, type?: string): Promise<Blob>;
  /**
   * Adds a file to an upload's form, without the place where a photo or video was taken. Its body is streamed from the
   * disk while it is sent. Call `forgetForm` afterwards.
   */
  appendToForm(form: FormData, field: string, file: Pick<LocalFile, 'uri' | 'name' | 'type'>): Promise<void>;
  /** Removes what was kept on the disk only for this form. */
  forgetForm(form: FormData): Promise<void>;

  /**
   * Copies a picked or shared file into the app's storage, so that its URI survives a restart and a failed message can
   * be resent with its attachment.
   */
  keep(source: string | Blob, name: string, type?: string): Promise<LocalFile>;

  /** Streams a file from the network to disk. Unless the response is 200, rejects and leaves no file. */
  download(url: string, to: string, options?: DownloadOptions): Promise<LocalFile>;

  /**
   * A URI that images, players and links can load: the file's own on Android, an object URL in a browser (valid while
   * the page is open). Remote URLs are returned unchanged.
   */
  viewableUri(uri: string): Promise<string>;

  /** Removes all of the app's files, at sign-out for example. */
  clear(): Promise<void>;
}
