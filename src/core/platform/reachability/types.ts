export interface ReachabilityReport {
  /** The device has a network, whatever lies behind it. */
  isConnected: boolean;
  /** The internet or, in a closed network, our own back-end answers. While unknown, the same as `isConnected`. */
  isInternetReachable: boolean;
}

export interface Reachability {
  /** Reports soon after the call, then at every change. Returns the way to stop. */
  onReport(listener: (report: ReachabilityReport) => void): () => void;
  /** An address of our own back-end that answers without sign-in. Without one, only the system's word counts. */
  askAt(address: string): void;
  /** Looks again now: a call has just failed, or has just worked after all. */
  check(): Promise<ReachabilityReport>;
}
