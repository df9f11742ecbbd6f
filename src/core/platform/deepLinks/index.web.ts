import { linkOpenings } from './openings';
import type { DeepLinks } from './types';

/** The address that this tab has forgotten. It still stands above the page, and neither a reload nor "Back" opens it anew. */
const FORGOTTEN = 'vemochat/forgottenLink';

const isReturn = () =>
  performance.getEntriesByType('navigation').some(entry => (entry as PerformanceNavigationTiming).type !== 'navigate');

/** Opening the root path doesn't count as a deep link. */
function findPageAddress(): string | undefined {
  if (!globalThis.location || location.pathname === '/') return undefined;
  return isReturn() && sessionStorage.getItem(FORGOTTEN) === location.href ? undefined : location.href;
}
const pageAddress = findPageAddress();

const openings = linkOpenings(async () => pageAddress);

export const deepLinks: DeepLinks = {
  ...openings,
  forget() {
    openings.forget();
    if (pageAddress) sessionStorage.setItem(FORGOTTEN, pageAddress);
  },
};
