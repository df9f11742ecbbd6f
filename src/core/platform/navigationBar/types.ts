export interface NavigationBarInfo {
  isVisible: boolean;
  /** In layout points. */
  height: number;
}

/** Android's bar with back, home and recent apps, or the line that stands for it. */
export interface NavigationBarModule {
  /** Nothing where the system has no such bar. */
  getNavigationBarInfo(): Promise<NavigationBarInfo | undefined>;
}
