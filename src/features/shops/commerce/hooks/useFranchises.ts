/*
 * Two hooks for the followed brands: one has them fetched and can hold the raw answer in its own
 * state, the other finds the chosen brand in the store's list.
 */
import { useState } from 'react';
import type { FranchisesAnswer } from '@/core/network/answers/customers';
import { useAppDispatch, useAppSelector } from '@/core/store/store';
import {
  clientFranchiseFollowingSelector,
  clientFranchiseIdSelector,
  updateFranchiseSelected,
} from '../data/clientSlice';
import { fetchFranchises } from '../data/franchises';

/** Fetches nothing by itself. With `needSetState`, it also keeps the answer as it came. */
export function useFollowingFranchiseBusinessList({ needSetState = false } = {}) {
  const [franchiseBusinessData, setFranchiseBusinessData] = useState<FranchisesAnswer>();
  return {
    franchiseBusinessData,
    setFranchiseBusinessData,
    // Without needSetState no setter is handed over, so franchiseBusinessData stays undefined
    // unless the caller sets it. Each use of the hook has its own copy.
    fetchFollowingFranchiseBusinessList: () => fetchFranchises(needSetState ? setFranchiseBusinessData : undefined),
  };
}

/** The brand that the person has chosen, for its colours. */
export function useFranchiseSelected() {
  const dispatch = useAppDispatch();
  const franchiseIdSelected = useAppSelector(clientFranchiseIdSelector);
  const brands = useAppSelector(clientFranchiseFollowingSelector);
  // An id that isn't in the list gives undefined, and isTovikSelected then falls back to true, as
  // it does for a brand without the field.
  const franchiseSelected = brands.find(({ id }) => id === franchiseIdSelected);
  return {
    franchiseIdSelected,
    franchiseSelected,
    isTovikSelected: franchiseSelected?.is_tovik ?? true,
    updateFranchise: ({ id }: { id: string }) => dispatch(updateFranchiseSelected(id)),
  };
}
