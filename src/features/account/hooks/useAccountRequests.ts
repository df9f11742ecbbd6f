import { useEffect } from 'react';
import { useAppDispatch, useAppSelector } from '@/core/store/store';
import { startLoading } from '@/core/utils/feedback';
import { errorMessageSelector, loadingSelector } from '../data/authSelectors';
import { setErrorMessage } from '../data/authSlice';

/** Shows the loading overlay while an account request runs. A success may close the screen before it has been told. */
export function useAccountLoading() {
  const isLoading = useAppSelector(loadingSelector);
  useEffect(() => {
    return isLoading ? startLoading() : undefined;
  }, [isLoading]);
}

/** What an account screen has in common with the others. Gives the last failure, for above the main button. */
export function useAccountRequests(): string {
  const dispatch = useAppDispatch();
  useAccountLoading();

  useEffect(() => {
    dispatch(setErrorMessage(''));
    return () => void dispatch(setErrorMessage(''));
  }, [dispatch]);

  return useAppSelector(errorMessageSelector);
}
