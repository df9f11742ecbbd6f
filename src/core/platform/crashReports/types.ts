/** The third-party crash reporter. The operator needs an account with it. */
export interface CrashReports {
  /** False while no account is set up: nothing leaves the device. */
  readonly available: boolean;
  /** Reports an uncaught error. `where` names a place in the code and must not contain personal data. */
  report(error: unknown, where?: string): void;
  /** Records the current route, to be attached to later reports. */
  setRoute(name: string): void;
}
