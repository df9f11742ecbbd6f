import { END_POINT } from '@/core/platform/endpoints';
import { reachability } from '@/core/platform/reachability';
import { globalVariable } from '@/core/utils/globalVariable';

reachability.askAt(END_POINT.API_URL);

/** The platform's last report; true until the first one. */
export const isNetworkConnected = () => globalVariable.isInternetReachable;

/** Checks the connection now. */
export async function checkNetworkReachable(): Promise<boolean> {
  try {
    const report = await reachability.check();
    return report.isConnected || report.isInternetReachable;
  } catch {
    return false;
  }
}
