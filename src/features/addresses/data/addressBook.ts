import type { UserAddress } from '@/core/network/answers/addresses';
import { createOnce } from '@/core/network/createOnce';
import { asFailure, unlessGone } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import type { AddressFields } from '@/core/network/services/social';
import { personal } from '@/core/storage/personal';
import { isLoggedApp } from '@/core/storage/signInKeys';
import {
  createAddressSuccess,
  deleteAddressSuccess,
  fetchAddressListSuccess,
  updateAddressSuccess,
} from '@/core/store/profileSlice';
import { store } from '@/core/store/store';
import { showFormError, underOverlay } from '@/core/utils/actions/underOverlay';
import { AnswerOrder } from '@/core/utils/answerOrder';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    [EmitEventConstant.SHIPPING_ADDRESS_CHANGED]:
      | { action: 'UPDATE' | 'SELECTED'; address: UserAddress }
      | { action: 'DELETE'; address: Pick<UserAddress, 'id'> };
  }
}

const order = personal(new AnswerOrder());
const BOOK = 'the whole book';

/** Resolves to false if the book couldn't be fetched. */
export async function fetchAddressList(): Promise<boolean> {
  if (!isLoggedApp()) return true;
  const isWanted = latest('shipping addresses');
  const askedAt = order.ask();
  try {
    const { addresses } = await socialApi.fetchAddressList();
    if (!isWanted()) return true;
    // An address was changed while this answer was under way, so it may lack the change.
    if (!order.accept(BOOK, askedAt)) return await fetchAddressList();
    store.dispatch(fetchAddressListSuccess(addresses));
    return true;
  } catch (error) {
    if (!isWanted()) return true;
    // Nobody must take an unknown book for an empty one.
    const isKnown = store.getState().profile.addressList.length > 0;
    (isKnown ? showError : showFormError)(asFailure(error).message);
    return false;
  }
}

/** One address as it is now; undefined if it is gone. Rejects if the book can't be fetched. */
export async function fetchAddress(addressId: UserAddress['id']): Promise<UserAddress | undefined> {
  const { addresses } = await socialApi.fetchAddressList();
  return addresses.find(({ id }) => id === addressId);
}

/** The address may be gone: deleted by another device, or by a request whose answer was lost. */
function showFailedChange(message: string) {
  showFormError(message);
  void fetchAddressList();
}

/** A server may trim the texts. */
const whatOf = ({ full_name, phone_number, name, detail_address }: Partial<UserAddress>) =>
  `shipping address: ${JSON.stringify([full_name, phone_number, name, detail_address].map(text => text?.trim() ?? ''))}`;

/** Resolves to whether it succeeded, as do the others. `keptAs` is the name of the form's draft. */
export const createAddress = (address: AddressFields, keptAs?: string) =>
  underOverlay(
    () =>
      createOnce({
        what: whatOf(address),
        keptAs,
        readKnown: () => store.getState().profile.addressList.map(({ id }) => id),
        create: async () => (await socialApi.createAddress(address)).address,
        async find(isNew) {
          const { addresses } = await socialApi.fetchAddressList();
          return addresses.find(found => isNew(found, whatOf(found)));
        },
        update: async ({ id }) => (await socialApi.updateAddress({ ...address, address_id: id })).address,
      }),
    created => {
      order.noteChange(BOOK);
      if (created) store.dispatch(createAddressSuccess(created));
    },
  );

export const updateAddress = (address: AddressFields & { address_id: UserAddress['id'] }) =>
  underOverlay(
    () => socialApi.updateAddress(address),
    ({ address: updated }) => {
      order.noteChange(BOOK);
      store.dispatch(updateAddressSuccess(updated));
      myEmitter.emit(EmitEventConstant.SHIPPING_ADDRESS_CHANGED, { action: 'UPDATE', address: updated });
    },
    showFailedChange,
  );

export const deleteAddress = (request: { address_id: UserAddress['id'] }) =>
  underOverlay(
    () => unlessGone(socialApi.deleteAddress(request)),
    () => {
      order.noteChange(BOOK);
      store.dispatch(deleteAddressSuccess(request));
      // The server decides which address is the default now.
      void fetchAddressList();
      myEmitter.emit(EmitEventConstant.SHIPPING_ADDRESS_CHANGED, {
        action: 'DELETE',
        address: { id: request.address_id },
      });
    },
    showFailedChange,
  );
