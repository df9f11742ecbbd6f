import { useEffect, useEffectEvent } from 'react';
import type { BusinessModel } from '@/core/network/answers/business';
import { asFailure } from '@/core/network/failure';
import { useAppDispatch, useAppSelector } from '@/core/store/store';
import { showError } from '@/core/utils/feedback';
import { getBusinessDetail } from '../data/businessActions';
import { businessDetailSelector, myBusinessSelector } from '../data/selectors';

/**
 * The stored business. Without `forceFetch` it is fetched only if it isn't stored. Rows of a list always pass false:
 * every fetch shows the loading overlay.
 */
export function useBusinessDetail(businessId = '', forceFetch = true) {
  const dispatch = useAppDispatch();
  const detail = useAppSelector(businessDetailSelector(businessId));
  const listed = useAppSelector(myBusinessSelector(businessId));

  /** `done` gets the business, or the message of the failure. */
  const fetchBusinessDetail = (id: string, silent = false, done?: (result: BusinessModel | string) => void) => {
    dispatch(
      getBusinessDetail({
        businessId: id,
        hasOverlay: !silent,
        callback: {
          onSuccess: done,
          onFailure(error) {
            const { message } = asFailure(error);
            showError(message);
            done?.(message ?? '');
          },
        },
      }),
    );
  };
  const fetchAtStart = useEffectEvent((id: string, isForced: boolean) => {
    if (id && (isForced || !detail)) fetchBusinessDetail(id);
  });
  useEffect(() => fetchAtStart(businessId, forceFetch), [businessId, forceFetch]);

  return { business: detail ?? listed, fetchBusinessDetail };
}
