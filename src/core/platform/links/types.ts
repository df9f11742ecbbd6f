/** Opens a URL in the app that the system has registered for it. */
export interface Links {
  /**
   * Resolves to false if no app can open the URL. There is no `canOpen`, because Android hides most apps from that
   * query and would give false negatives.
   *
   * Any scheme is passed on, so the caller must check the URL.
   */
  open(address: string): Promise<boolean>;
}
