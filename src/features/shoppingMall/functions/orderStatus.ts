/*
 * Maps an order status to a translated name, a theme colour and the list of statuses to request.
 * Name and colour come from one table, so a status added there gets both, while the request list
 * for ALL is written out separately and has to be extended by hand.
 */
import type { Translate } from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import type { Theme } from '@/core/ui/theme/theme';
import { TovikOrderHistoryStatus } from '../constants/tovikOrderHistoryStatus';

const { ALL, DONE, WAITING_PAYMENT, CANCELLED } = TovikOrderHistoryStatus;

type Status = string | null | undefined;

/**
 * ALL has no entry, so its chip takes its name from the same fallback as a null or unknown status.
 */
const looks = new Map<Status, { name: TextKey; color: (theme: Theme) => string }>([
  [DONE, { name: 'title_tovik_order_history_filter_success', color: ({ color }) => color.secondaryGreen }],
  [
    WAITING_PAYMENT,
    { name: 'title_tovik_order_history_filter_ordering', color: ({ color }) => color.accents.secondaryTertiary },
  ],
  [CANCELLED, { name: 'title_tovik_order_history_filter_canceled', color: ({ color }) => color.accents.primary }],
]);

/** An unknown status is named and coloured like "all". */
export const getOrderHistoryStatusName = (status: Status, t: Translate) =>
  t(looks.get(status)?.name ?? 'title_tovik_order_history_filter_all');

export const getOrderHistoryStatusColor = (status: Status, theme: Theme) =>
  looks.get(status)?.color(theme) ?? theme.color.text[100];

export const getOrderHistoryFilterData = (t: Translate) =>
  Object.values(TovikOrderHistoryStatus).map(type => ({ type, name: getOrderHistoryStatusName(type, t) }));

/** The statuses to ask the server for. */
export const getOrderHistoryStatusFilter = (status: TovikOrderHistoryStatus): string[] =>
  status === ALL ? [DONE, CANCELLED, WAITING_PAYMENT] : [status];
