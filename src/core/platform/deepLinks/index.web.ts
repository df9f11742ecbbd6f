import { linkOpenings } from './openings';
import type { DeepLinks } from './types';

/** The address that this tab has forgotten. It still stands above the page, and a reload isn't a new opening. */
const FORGOTTEN = 'vemochat/forgottenLink';

const isReloaded = () =>
  performance.getEntriesByType('navigation').some(entry => (entry as PerformanceNavigationTiming).type === 'reload');

/** Opening the root path doesn't count as a deep link. */
function findPageAddress(): string | undefined {
  if (!globalThis.location || location.pathname === '/') return undefined;
  return isReloaded() && sessionStorage.getItem(FORGOTTEN) === location.href ? undefined : location.href;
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
