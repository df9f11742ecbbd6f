import i18n from '@/core/i18n/i18n';
import { addMilliseconds, getDate, getDayJs, type DateInput } from '@/core/utils/dates';
import { KIOSK_FILTER_TYPE } from '@/features/pickers/constants/kioskFilterType';
import type { OpenRange } from './dateRanges';

const names = new Map<unknown, string>([
  [KIOSK_FILTER_TYPE.PREVIOUS, 'btn_kiosk_filter_previous'],
  [KIOSK_FILTER_TYPE.TODAY, 'btn_kiosk_filter_today'],
  [KIOSK_FILTER_TYPE.NEXT, 'btn_kiosk_filter_next'],
  [KIOSK_FILTER_TYPE.OTHER, 'btn_kiosk_filter_other'],
]);

export function getDateFilterDisplay(type: unknown): string {
  const name = names.get(type);
  return name ? i18n.t(name) : '';
}

/** Cuts time at the hours in which the shop is open now: before, since they began, and after. */
export function getDateChatRanger(type: unknown, workingTime?: OpenRange, now: DateInput = new Date()): OpenRange {
  const { PREVIOUS, TODAY, NEXT } = KIOSK_FILTER_TYPE;
  if (type !== PREVIOUS && type !== TODAY && type !== NEXT) {
    return { fromDate: getDayJs(now).startOf('month').toDate(), toDate: getDayJs(now).endOf('month').toDate() };
  }
  if (!workingTime) return {};
  const [opening, closing] = [workingTime.fromDate || now, workingTime.toDate || now];
  if (type === PREVIOUS) return { toDate: addMilliseconds(opening, -1).toDate() };
  return { fromDate: type === NEXT ? addMilliseconds(closing, 1).toDate() : getDate(opening) };
}
