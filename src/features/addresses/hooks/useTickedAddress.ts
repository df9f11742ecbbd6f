import { useState } from 'react';
import type { UserAddress } from '@/core/network/answers/addresses';
import { store } from '@/core/store/store';
import { EmitEventConstant } from '@/core/utils/emitter';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { getDefaultAddress } from '../functions/addressBook';

/**
 * The address that will be handed over. Unless one was given, every change of the default address ticks that one. It is
 * always one of `addresses`: another device may have changed or deleted what was ticked.
 */
export function useTickedAddress(
  addresses: readonly UserAddress[],
  addressDefault: UserAddress | undefined,
  selected?: UserAddress,
) {
  const version = JSON.stringify(addressDefault);
  const [held, setHeld] = useState({ version: '', ticked: selected });
  if (!selected && version !== held.version) setHeld({ version, ticked: addressDefault });
  const tick = (ticked: UserAddress | undefined) => setHeld(before => ({ ...before, ticked }));

  useEmitter(EmitEventConstant.SHIPPING_ADDRESS_CHANGED, change => {
    if (change.address.id !== held.ticked?.id) return;
    if (change.action === 'UPDATE') tick(change.address);
    // Read from the store, because this component hasn't been rendered since the deletion.
    if (change.action === 'DELETE') tick(getDefaultAddress(store.getState().profile.addressList));
  });

  return { ticked: addresses.find(({ id }) => id === held.ticked?.id), tick };
}
