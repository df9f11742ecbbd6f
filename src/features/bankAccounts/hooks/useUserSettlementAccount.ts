import { createAccount, deleteAccount, updateAccount } from '../data/accountBook';

/** Changes to the accounts. */
export const useUserSettlementAccount = () => ({
  createSettlementAccount: createAccount,
  updateSettlementAccount: updateAccount,
  deleteSettlementAccount: deleteAccount,
});
