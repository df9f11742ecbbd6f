export interface FileViewer {
  /** Shows a file of this device in whatever app the person uses for its kind. Fails when nothing here opens it. */
  open(uri: string): Promise<void>;
}
