import { END_POINT } from '@/core/platform/endpoints';
import { reachability } from '@/core/platform/reachability';
import { globalVariable } from '@/core/utils/globalVariable';

reachability.askAt(END_POINT.API_URL);

/** The newest that is known; true until the platform's first report. */
export const isNetworkConnected = () => globalVariable.isInternetReachable;

/**
 * Call it when the server has answered by another way than HTTP. The platform may report a returned network seconds
 * later, and until then every request would be refused.
 */
export function noteReachable() {
  if (isNetworkConnected()) return;
  globalVariable.isInternetReachable = true;
  void reachability.check();
}

/** Checks the connection now. */
export async function checkNetworkReachable(): Promise<boolean> {
  try {
    const report = await reachability.check();
    return report.isConnected || report.isInternetReachable;
  } catch {
    return false;
  }
}
