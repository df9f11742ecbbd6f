/** The picture that the system shows from the tap on the app's icon until the app has something to show. */
export interface LaunchScreen {
  /** To be called while loading, before anything is drawn; without it the picture goes by itself. */
  keep(): void;
  /** Fades it out. Once it is gone, further calls do nothing. */
  hide(): void;
}
