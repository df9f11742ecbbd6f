import { reachability } from '@/core/platform/reachability';
import { globalVariable } from '@/core/utils/globalVariable';
import { END_POINT } from './endpoints';

reachability.askAt(END_POINT.API_URL);

/** What the platform said last; true until it has said anything. */
export const isNetworkConnected = () => globalVariable.isInternetReachable;

/** Asks the platform now. */
export async function checkNetworkReachable(): Promise<boolean> {
  try {
    const report = await reachability.check();
    return report.isConnected || report.isInternetReachable;
  } catch {
    return false;
  }
}
