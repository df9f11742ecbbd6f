import { asFailure } from '@/core/network/failure';
import { vereriziApi } from '@/core/network/services/registry';
import { hideLoading, showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { getVereriziStore } from '../data/vereriziStore';

async function fetchPriorityList() {
  const isWanted = latest('planner priorities');
  try {
    const priorities = await vereriziApi.fetchVereriziPriorityList();
    if (isWanted()) getVereriziStore().setPriorityList(priorities);
  } catch (error) {
    if (isWanted()) showError(asFailure(error).message);
  } finally {
    hideLoading();
  }
}

export const useFetchPriorityList = () => ({ fetchPriorityList });
