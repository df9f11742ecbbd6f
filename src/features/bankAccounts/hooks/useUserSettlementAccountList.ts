import { useState } from 'react';
import { useAppSelector } from '@/core/store/store';
import { showError } from '@/core/utils/feedback';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';
import { fetchSettlementAccounts } from '../data/accountBook';

/** The person's accounts; undefined until they are known. `fetchAlways` also asks when some are stored. */
export function useUserSettlementAccountList(fetchAlways = true) {
  const settlementAccountList = useAppSelector(({ profile }) => profile.settlementAccountList);
  const [error, setError] = useState<string>();
  const isKnown = !!settlementAccountList?.length;

  async function refetch() {
    setError(undefined);
    const message = await fetchSettlementAccounts();
    setError(message);
    showError(message);
  }
  useWatchedEffect(() => {
    if (fetchAlways || !isKnown) void refetch();
  }, [fetchAlways]);
  return { settlementAccountList, error, refetch };
}
