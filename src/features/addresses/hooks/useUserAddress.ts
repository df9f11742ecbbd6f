import { createAddress, deleteAddress, updateAddress } from '../data/addressBook';

/** Changes to the address book. */
export const useUserAddress = () => ({ createAddress, updateAddress, deleteAddress });
