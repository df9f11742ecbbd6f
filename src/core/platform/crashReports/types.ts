/** The outside crash reporter, which needs an account of the operator's own. */
export interface CrashReports {
  /** False while no account is set up: nothing leaves the device. */
  readonly available: boolean;
  /** An error that reached the root. `where` names a place in the code, never a person's data. */
  report(error: unknown, where?: string): void;
  /** The route that is on top now, so that a report can tell where it happened. */
  setRoute(name: string): void;
}
