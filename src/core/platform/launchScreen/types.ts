/** The splash screen, shown from launch until the app has rendered. */
export interface LaunchScreen {
  /** Call it before the first render; otherwise the splash screen hides automatically. */
  keep(): void;
  /** Fades it out. Once it is gone, further calls do nothing. */
  hide(): void;
}
