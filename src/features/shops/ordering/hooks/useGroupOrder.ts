/*
 * Gives a component the stored group order and, if asked, fetches it anew. The hook doesn't return
 * what the fetch brings: a fetched group reaches the component through the store, so a stored one
 * shows at once and is replaced later.
 */
import { useEffect } from 'react';
import i18n from '@/core/i18n/i18n';
import { onGotoMain } from '@/core/navigation/navigation';
import type { GroupOrder } from '@/core/network/answers/orders';
import { store } from '@/core/store/store';
import { showAlertDialog } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { updateBusinessCustomTheme } from '@/features/shops/commerce/data/customTheme';
import { groupOrderSelector, useGroupOrderRecord } from '../data/orderSlice';
import { fetchGroupOrderDetail, fetchKioskBadge } from '../data/orderSocket';

const BADGE_DELAY = 1200;

const showGroupNonExist = () =>
  showAlertDialog({
    message: i18n.t('title_group_non_exist'),
    buttons: [{ text: i18n.t('btn_alert_dialog_ok'), onPress: () => onGotoMain() }],
    options: { cancelable: false },
  });

async function fetchData(groupId: string): Promise<void> {
  // Keyed by the group's id, so fetches of different groups don't outdate one another.
  const isWanted = latest(`group order ${groupId}`);
  // Must be read before the fetch: afterwards the store could hold the new answer, and `known`
  // would no longer tell whether the guest already had something to look at.
  const known = groupOrderSelector(groupId)(store.getState());
  const group = await fetchGroupOrderDetail(groupId, () => {
    // What is stored is still worth looking at.
    if (isWanted() && !known) showGroupNonExist();
  });
  // Nothing more is done after a failed fetch or for an answer that is no longer wanted.
  if (!group || !isWanted()) return;
  if (group.business) updateBusinessCustomTheme(group.business);
  const businessId = known?.business?.id;
  if (businessId) setTimeout(() => void fetchKioskBadge([businessId]), BADGE_DELAY);
}

/** A group order as it is stored, and fetched anew if that is asked for. */
export function useGroupOrder(groupId?: string, needFetch = false): GroupOrder | undefined {
  useEffect(() => {
    if (groupId && needFetch) void fetchData(groupId);
  }, [groupId, needFetch]);
  return useGroupOrderRecord(groupId);
}
