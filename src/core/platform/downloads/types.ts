export interface DownloadRequest {
  url: string;
  /** The destination: inside `folder`, with a sanitised name. An existing file is replaced. */
  path: string;
  /** Shown when the download has finished. Omit it for no notification. */
  notification?: { title: string; description: string };
}

/** Saves files for the user in the device's public Download folder. */
export interface Downloads {
  /** No "/" at the end. In a browser it is one of the app's own folders. */
  readonly folder: string;
  exists(path: string): Promise<boolean>;
  /** Streams a file from the network to `path`. Resolves with that path. */
  save(request: DownloadRequest): Promise<string>;
  /** Moves one of the app's own files to `path`. */
  moveIn(uri: string, path: string): Promise<void>;
  /**
   * In a browser, starts a download of the file so that the user has a copy outside the app. Does nothing on Android,
   * where saved files are already public.
   */
  handOut(uri: string, name: string): Promise<void>;
}
