export interface ReachabilityReport {
  /** The device is connected to a network, with or without internet access. */
  isConnected: boolean;
  /** The internet, or in a closed network our back-end, is reachable. Equals `isConnected` while unknown. */
  isInternetReachable: boolean;
}

export interface Reachability {
  /** Calls the listener soon after subscribing, then on every change. Returns an unsubscribe function. */
  onReport(listener: (report: ReachabilityReport) => void): () => void;
  /** Sets a back-end URL to probe, which must need no sign-in. Without one, only the system's status is used. */
  askAt(address: string): void;
  /** Checks again now. Call it when a request has just failed or unexpectedly succeeded. */
  check(): Promise<ReachabilityReport>;
}
