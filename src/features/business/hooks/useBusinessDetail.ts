/*
 * Reads a business from the store and asks the worker for it where needed, showing the loading
 * indicator until the callback reports success or failure. The record itself reaches the component
 * through the selector, not through the callback. The returned `fetchBusinessDetail` lets a screen
 * ask again.
 */
import { asFailure } from '@/core/network/failure';
import { useAppDispatch, useAppSelector } from '@/core/store/store';
import { hideLoading, showError, showLoading } from '@/core/utils/feedback';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';
import { getBusinessDetail } from '../data/workers';

/**
 * Hides the indicator before showing the message, since on failure `onSuccess` does not do it.
 */
function onFailure(error: unknown) {
  hideLoading();
  showError(asFailure(error).message);
}

/** The stored business. Without `forceFetch` it is fetched only if it isn't stored. */
export function useBusinessDetail(businessId = '', forceFetch = true) {
  const dispatch = useAppDispatch();
  const business = useAppSelector(state => state.business.business[businessId]);

  const fetchBusinessDetail = () => {
    showLoading();
    dispatch(getBusinessDetail({ businessId, callback: { onSuccess: hideLoading, onFailure } }));
  };
  useWatchedEffect(() => {
    // An empty id is not fetched. `business` is left out of the list below, because with
    // `forceFetch` on, each newly stored record would set off another fetch.
    if (businessId && (forceFetch || !business)) fetchBusinessDetail();
  }, [businessId, forceFetch]);

  return { business, fetchBusinessDetail };
}
