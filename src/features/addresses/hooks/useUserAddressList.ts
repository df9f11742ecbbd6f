import { useAppSelector } from '@/core/store/store';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';
import { fetchAddressList } from '../data/addressBook';
import { getDefaultAddress, getSortAddressList } from '../functions/addressBook';

/** The person's shipping addresses, the default one first. */
export function useUserAddressList(autoFetch = true) {
  const addressList = getSortAddressList(useAppSelector(state => state.profile.addressList)) ?? [];
  useWatchedEffect(() => {
    if (autoFetch) void fetchAddressList();
  }, [autoFetch]);
  return { addressList, addressDefault: getDefaultAddress(addressList), fetchAddressList };
}
