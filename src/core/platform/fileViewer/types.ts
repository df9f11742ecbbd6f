export interface FileViewer {
  /** Opens a local file in the user's app for its type. Rejects if no app can open it. */
  open(uri: string): Promise<void>;
}
