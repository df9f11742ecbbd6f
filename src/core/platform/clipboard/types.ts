export interface Clipboard {
  /** Fails when the system refuses (a browser tab without focus, for example). */
  copy(text: string): Promise<void>;
}
