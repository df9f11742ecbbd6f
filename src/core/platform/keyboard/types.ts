/** The on-screen keyboard. Where a real keyboard is used, none of these events ever comes. */
export interface Keyboard {
  /** As it starts to rise, with the height that it will have, in layout points. */
  onWillShow(listener: (height: number) => void): () => void;
  onWillHide(listener: () => void): () => void;
  onDidShow(listener: (height: number) => void): () => void;
  onDidHide(listener: () => void): () => void;
  dismiss(): void;
  /**
   * How the window makes room for it: `nothing` leaves that to the screen, `resize` shrinks the window, `default` goes
   * back to how the app started.
   */
  setInputMode(mode: 'nothing' | 'resize' | 'default'): void;
}
