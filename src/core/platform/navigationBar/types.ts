export interface NavigationBarInfo {
  isVisible: boolean;
  /** In layout points. */
  height: number;
}

/** Android's system navigation bar: three buttons, or the gesture handle. */
export interface NavigationBarModule {
  /** Resolves to undefined on platforms without such a bar. */
  getNavigationBarInfo(): Promise<NavigationBarInfo | undefined>;
}
