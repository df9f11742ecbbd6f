/** Hands an address to the system, which opens it in whatever app is made for it. */
export interface Links {
  /**
   * False when nothing on this device opens such addresses. There is no asking beforehand: Android hides most apps from
   * such questions and would deny what it can do.
   *
   * Any address is passed on, so the caller decides which kinds are let through.
   */
  open(address: string): Promise<boolean>;
}
