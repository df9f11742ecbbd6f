import { useState } from 'react';
import { useAppSelector } from '@/core/store/store';
import { showError } from '@/core/utils/feedback';
import { useDidMount } from '@/core/utils/hooks/useDidMount';
import { fetchSettlementAccounts } from '../data/accountBook';

/** The person's accounts; undefined until they are known. `fetchAlways` also asks when some are stored. */
export function useUserSettlementAccountList(fetchAlways = true) {
  const settlementAccountList = useAppSelector(({ profile }) => profile.settlementAccountList);
  const [error, setError] = useState<string>();
  const isKnown = !!settlementAccountList?.length;

  const ask = () =>
    fetchSettlementAccounts().then(message => {
      setError(message);
      showError(message);
    });
  useDidMount(() => {
    if (fetchAlways || !isKnown) void ask();
  });

  return {
    settlementAccountList,
    error,
    refetch() {
      setError(undefined);
      return ask();
    },
  };
}
