/** The device's back button; in a browser the browser's own. */
export interface BackButton {
  /**
   * Handlers run newest first until one returns true. If none does, the system's default applies. Returns an
   * unsubscribe function.
   */
  onPress(handler: () => boolean | null | undefined): () => void;
  /** Exits the app. Returns false where that is impossible (a browser tab). */
  exitApp(): boolean;
  /** Shows a native toast. Returns false if the platform has none: show an in-app toast instead. */
  showSystemToast(text: string): boolean;
}
