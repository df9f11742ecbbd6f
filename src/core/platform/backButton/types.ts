/** The device's back button; in a browser the browser's own. */
export interface BackButton {
  /**
   * Handlers are asked newest first; the first that answers true has taken the press. When none takes it, the system
   * does what it always does. Returns the way to stop.
   */
  onPress(handler: () => boolean | null | undefined): () => void;
  /** Ends the app. False where an app can't end itself (a browser tab). */
  exitApp(): boolean;
  /** A short text of the system's own, over everything. False where the system has none: show it in the app instead. */
  showSystemToast(text: string): boolean;
}
