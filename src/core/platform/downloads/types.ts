export interface DownloadRequest {
  url: string;
  /** Where the file is to lie: inside `folder`, with a safe name. What stands there is replaced. */
  path: string;
  /** Tells the person when the file is there; none is shown when absent. */
  notification?: { title: string; description: string };
}

/** Files for the person to keep, in the device's public Download folder. */
export interface Downloads {
  /** No "/" at the end. In a browser it is one of the app's own folders. */
  readonly folder: string;
  exists(path: string): Promise<boolean>;
  /** Streams a file from the network into its place. Gives its address there. */
  save(request: DownloadRequest): Promise<string>;
  /**
   * Puts a copy where the person finds it without the app: into a browser's own downloads. On Android saved files lie
   * there anyway, and nothing happens.
   */
  handOut(uri: string, name: string): Promise<void>;
}
