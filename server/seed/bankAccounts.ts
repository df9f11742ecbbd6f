import type { Backend } from '../kernel/calls';
import { personByKey } from './people';

/** Whose, with which bank, and the number, which leads nowhere. The first of a person is the default. */
const accounts = [
  ['emma', 'bank-8', '00012340000006', 'Emma Clarke'],
  ['emma', 'bank-10', '00098760000066', 'Emma J Clarke'],
  ['minji', 'bank-1', '0001201000101', '김민지'],
  ['minji', 'bank-4', '00077000101', '카페 온다 김민지'],
  ['linh', 'bank-5', '0000900000102', 'NGUYEN THU LINH'],
] as const;

export function plantBankAccounts({ db }: Backend): void {
  accounts.forEach(([key, bank_id, number, holder], i) => {
    const is_default = accounts.findIndex(([owner]) => owner === key) === i;
    db.put('bank_accounts', {
      id: `account-${i + 1}`,
      owner_id: personByKey(key).id,
      bank_id,
      number,
      holder,
      is_default,
    });
  });
}
