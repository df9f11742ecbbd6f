import { createAddress, deleteAddress, updateAddress } from '../data/addressBook';

const thenCall =
  <Request>(send: (request: Request) => Promise<boolean>) =>
  async (request: Request, onDone?: () => void) => {
    if (await send(request)) onDone?.();
  };

const operations = {
  createAddress: thenCall(createAddress),
  updateAddress: thenCall(updateAddress),
  deleteAddress: thenCall(deleteAddress),
};

/** Changes to the address book. `onDone` runs only after success. */
export const useUserAddress = () => operations;
