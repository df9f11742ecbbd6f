import { createAccount, deleteAccount, updateAccount } from '../data/accountBook';

const thenCall =
  <Request>(send: (request: Request) => Promise<boolean>) =>
  async (request: Request, onDone?: () => void) => {
    if (await send(request)) onDone?.();
  };

const operations = {
  createSettlementAccount: thenCall(createAccount),
  updateSettlementAccount: thenCall(updateAccount),
  deleteSettlementAccount: thenCall(deleteAccount),
};

/** Changes to the accounts. `onDone` runs only after success. */
export const useUserSettlementAccount = () => operations;
