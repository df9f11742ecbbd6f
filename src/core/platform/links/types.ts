/** Opens a URL in the app that the system has registered for it. */
export interface Links {
  /**
   * Resolves to false if no app can open the URL. There is no `canOpen`, because Android hides most apps from that
   * query and would give false negatives.
   *
   * Any scheme is passed on, so the caller must check the URL.
   */
  open(address: string): Promise<boolean>;
  /**
   * For an address that has yet to be fetched. Call it in the press itself: later, browsers take a new page for an
   * unwanted one and block it.
   */
  reserve(): ReservedPage;
}

export interface ReservedPage {
  open(address: string): Promise<boolean>;
  /** For when there is no address after all. */
  release(): void;
}
