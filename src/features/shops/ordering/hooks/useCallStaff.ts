/*
 * Asks the server to call the staff and confirms it with an alert that has no buttons and hides
 * itself after two seconds.
 */
import i18n from '@/core/i18n/i18n';
import { orderApi } from '@/core/network/services/laterRegistry';
import { MyAlertIconType } from '@/core/ui/modals/alertOptions';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { showMyAlert } from '@/core/utils/feedback';

const showCalled = () =>
  showMyAlert({
    iconType: MyAlertIconType.SUCCESS,
    title: i18n.t('title_success_modal_call_kiosk_staff_success'),
    buttons: [],
    options: { autoHide: true, delayTimeHide: 2000 },
  });

/**
 * Defined outside the hook, so the function keeps its identity between renders.
 */
const callStaff = async (request: { group_order_id: string }): Promise<void> => {
  await underOverlay(() => orderApi.callStaff(request), showCalled);
};

/** Calls the staff to the table of a group order. */
export const useCallStaff = () => ({ callStaff });
