import { useState } from 'react';
import type { BankListAnswer } from '@/core/network/answers/bankAccounts';
import { asFailure, reasonOf } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { store, useAppSelector } from '@/core/store/store';
import { latest } from '@/core/utils/generation';
import { useDidMount } from '@/core/utils/hooks/useDidMount';
import { updateBankListSuccess } from '@/features/shops/business/data/businessSlice';

/** The banks that an account can be with. What is stored shows at once, while the server is asked. */
export function useBankList() {
  const bankData = useAppSelector(({ business }) => business.bankList) as BankListAnswer;
  const [error, setError] = useState<string>();

  const ask = () => {
    const isWanted = latest('banks');
    return socialApi.fetchBankList().then(
      data => void (isWanted() && store.dispatch(updateBankListSuccess({ data }))),
      (failure: unknown) => {
        console.warn('The list of banks could not be loaded', reasonOf(failure));
        if (isWanted()) setError(asFailure(failure).message);
      },
    );
  };
  useDidMount(() => void ask());

  return {
    bankData,
    error,
    fetchBankList() {
      setError(undefined);
      return ask();
    },
  };
}
