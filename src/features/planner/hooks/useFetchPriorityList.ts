/*
 * Loads the priority list into the planner store, with repeated tries; the loading indicator is
 * hidden once the trying has ended.
 */
import { asFailure } from '@/core/network/failure';
import { keepTrying } from '@/core/network/keepTrying';
import { vereriziApi } from '@/core/network/services/registry';
import { hideLoading, showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { getVereriziStore } from '../data/vereriziStore';

const fetchPriorityList = () =>
  keepTrying('planner priorities', async isFirstTry => {
    const isWanted = latest();
    try {
      const priorities = await vereriziApi.fetchVereriziPriorityList();
      if (isWanted()) getVereriziStore().setPriorityList(priorities);
    } catch (error) {
      if (isWanted() && isFirstTry) showError(asFailure(error).message);
      // Thrown again so that `keepTrying` learns of the failure; the message is shown for the
      // first try only.
      throw error;
    }
  }).finally(hideLoading);

export const useFetchPriorityList = () => ({ fetchPriorityList });
