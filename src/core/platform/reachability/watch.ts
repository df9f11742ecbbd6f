import type { Reachability, ReachabilityReport } from './types';

/** In milliseconds. */
const ANSWER_WITHIN = 5000;
const ASK_AGAIN_AFTER = 5000;

export interface SystemNetwork {
  /** Fields that the system doesn't know are left out. */
  read(): Promise<Partial<ReachabilityReport>>;
  onChange(listener: () => void): void;
}

/** Any HTTP response counts as reachable, whatever its status. Undefined if none came in time: the line may be slow. */
async function answers(address: string): Promise<boolean | undefined> {
  const tooLate = new AbortController();
  const timer = setTimeout(() => tooLate.abort(), ANSWER_WITHIN);
  try {
    await fetch(address, { method: 'HEAD', mode: 'no-cors', cache: 'no-store', signal: tooLate.signal });
    return true;
  } catch {
    return tooLate.signal.aborted ? undefined : false;
  } finally {
    clearTimeout(timer);
  }
}

/** Uses the system's network status, and probes our back-end when the system doesn't confirm internet access. */
export function watchReachability(system: SystemNetwork): Reachability {
  const listeners = new Set<(report: ReachabilityReport) => void>();
  let backEnd: string | undefined;
  let last: ReachabilityReport | undefined;
  let newestCheck = 0;
  let again: ReturnType<typeof setTimeout> | undefined;

  async function look(): Promise<ReachabilityReport> {
    const known: Partial<ReachabilityReport> = await system.read().catch(() => ({}));
    const { isConnected = true, isInternetReachable } = known;
    if (isInternetReachable) return { isConnected: true, isInternetReachable };
    // The back-end may be reachable without internet (a closed network) or without any network (localhost).
    const reachable = (backEnd ? await answers(backEnd) : undefined) ?? isInternetReachable ?? isConnected;
    return { isConnected: isConnected || reachable, isInternetReachable: reachable };
  }

  async function check(): Promise<ReachabilityReport> {
    clearTimeout(again);
    const own = ++newestCheck;
    const report = await look();
    if (own !== newestCheck) return report;

    const isNews = report.isConnected !== last?.isConnected || report.isInternetReachable !== last.isInternetReachable;
    last = report;
    if (isNews) for (const listener of listeners) listener(report);
    // No event fires when a server comes back, so poll.
    if (!report.isInternetReachable && backEnd && listeners.size > 0) again = setTimeout(check, ASK_AGAIN_AFTER);
    return report;
  }

  let isWatching = false;
  return {
    onReport(listener) {
      const own = (report: ReachabilityReport) => listener(report);
      listeners.add(own);
      if (!isWatching) system.onChange(() => void check());
      isWatching = true;
      if (last) Promise.resolve(last).then(report => listeners.has(own) && own(report));
      else void check();
      return () => {
        listeners.delete(own);
        if (listeners.size === 0) clearTimeout(again);
      };
    },
    askAt(address) {
      backEnd = address;
      if (listeners.size > 0) void check();
    },
    check,
  };
}
