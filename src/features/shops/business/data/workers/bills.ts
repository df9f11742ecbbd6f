/*
 * Connects the bill actions to the server: rewarding at the kiosk, lists and statistics, and
 * cancelling or taking back a cancellation. None of these workers has a step that writes an answer
 * to the store; each just names the call to make.
 */
import { businessApis } from '@/core/network/services/laterRegistry';
import type { Watcher } from '@/core/store/watchers';
import { worker } from '@/core/store/worker';
import { BillListScreenType } from '../../constants/bills';
import * as actions from '../businessActions';
import { latestWorker } from './latestWorker';

export const watchAdminRewardPointAndStampKiosk = latestWorker(actions.adminRewardPointAndStampKiosk, {
  call: ({ request }) => businessApis.adminRewardPointAndStampForKiosk(request),
});

/**
 * A group of watchers exported as one list. The first is made with `worker`, the others with
 * `latestWorker`.
 */
export const watchAdminBillManage: readonly Watcher[] = [
  worker(actions.fetchBillListByTime, { call: ({ request }) => businessApis.fetchBillListByType(request) }),
  latestWorker(actions.fetchBillStatisticPointReward, {
    // One action serves two statistics. `SEND_POINT` asks for the points, and any other
    // `requestType` asks for the rewards.
    call: ({ request, requestType }) =>
      requestType === BillListScreenType.SEND_POINT
        ? businessApis.fetchBillStatisticPoint(request)
        : businessApis.fetchBillStatisticReward(request),
  }),
  latestWorker(actions.fetchBillListByProduct, {
    call: ({ request }) => businessApis.fetchBillListByProduct(request),
  }),
  latestWorker(actions.fetchBillListOrder, { call: ({ request }) => businessApis.fetchBillListOrder(request) }),
  latestWorker(actions.fetchBusinessOrderList, {
    call: ({ request }) => businessApis.fetchBusinessOrderList(request),
  }),
];

export const watchHandleBusinessCancelBill = latestWorker(actions.businessCancelBill, {
  call: ({ request }) => businessApis.businessRequestCancelBill(request),
});

export const watchHandleBusinessRecallCancelBill = latestWorker(actions.businessRecallCancelBill, {
  // The id stands directly in the payload, without a `request` around it, and is the one field
  // passed on.
  call: ({ bill_id }) => businessApis.businessRequestRecallCancelBill({ bill_id }),
});
