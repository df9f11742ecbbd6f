import { accessorsOf } from '@/core/storage/keyValue';
import { getDate, getMilliseconds } from '@/core/utils/dates';

const [saveLastFetch, readLastFetch] = accessorsOf<string>('DARO_NEED_FETCH_BUSINESS_CATEGORIES');
const [saveTooltip, readTooltip] = accessorsOf<boolean>('DARO_NEED_SHOW_PRODUCT_SWIPE_TOOLTIP');

/** When the business categories were last fetched. */
export const getLastFetchBusinessCategories = () => readLastFetch() ?? undefined;

/** An earlier moment doesn't replace a later one. */
export function setLastFetchBusinessCategories(moment?: Date): void {
  if (moment && moment.getTime() > getMilliseconds(getLastFetchBusinessCategories())) {
    saveLastFetch(moment.toISOString());
  }
}

/** Once a day. Only the days of the month are compared. */
export function isNeedFetchBusinessCategories(): boolean {
  const last = getLastFetchBusinessCategories();
  if (!last) return true;
  const now = new Date();
  return now.getDate() !== getDate(last).getDate() && now.getTime() > getMilliseconds(last);
}

/** Whether the list of products still has to show that its rows can be swiped. */
export const isNeedShowProductSwipeTooltip = () => readTooltip() ?? true;
export const setNeedShowProductSwipeTooltip = (isNeeded: boolean) => saveTooltip(isNeeded);
