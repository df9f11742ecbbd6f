import { useEffect, useEffectEvent, useState } from 'react';
import { useAppSelector } from '@/core/store/store';
import { fetchAddressList } from '../data/addressBook';
import { getDefaultAddress, getSortAddressList } from '../functions/addressBook';

/** The person's shipping addresses, the default one first. */
export function useUserAddressList(autoFetch = true) {
  const addressList = getSortAddressList(useAppSelector(state => state.profile.addressList)) ?? [];
  const [hasFailed, setHasFailed] = useState(false);
  const refresh = () => fetchAddressList().then(isFetched => setHasFailed(!isFetched));
  const fetchAtStart = useEffectEvent(refresh);
  useEffect(() => {
    if (autoFetch) void fetchAtStart();
  }, [autoFetch]);
  return {
    addressList,
    addressDefault: getDefaultAddress(addressList),
    /** An empty list then says nothing about the person's addresses. */
    isUnknown: hasFailed && addressList.length === 0,
    refresh,
  };
}
