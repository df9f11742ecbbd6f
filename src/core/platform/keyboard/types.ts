/** The on-screen keyboard. No events fire with a hardware keyboard. */
export interface Keyboard {
  /** Fires when the keyboard starts to open, with its final height in layout points. */
  onWillShow(listener: (height: number) => void): () => void;
  /** Doesn't fire when a modal opens over the keyboard: that ends it at once, and only `onDidHide` tells of it. */
  onWillHide(listener: () => void): () => void;
  onDidShow(listener: (height: number) => void): () => void;
  onDidHide(listener: () => void): () => void;
  dismiss(): void;
  /**
   * How the window adjusts to the keyboard: `nothing` leaves it to the screen, `resize` shrinks the window, `default`
   * restores the app's initial mode.
   */
  setInputMode(mode: 'nothing' | 'resize' | 'default'): void;
}
