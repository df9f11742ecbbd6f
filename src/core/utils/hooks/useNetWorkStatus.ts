/*
 * Returns the connection and internet flags of the latest report. Both start as false, which
 * therefore can also mean that nothing has been reported yet.
 */
import { useEffect, useState } from 'react';
import { reachability } from '@/core/platform/reachability';

export function useNetWorkStatus() {
  const [status, setStatus] = useState<[isConnected: boolean, isInternetReachable: boolean]>([false, false]);
  useEffect(() => reachability.onReport(report => setStatus([report.isConnected, report.isInternetReachable])), []);
  return status;
}
