import type { Bank, SettlementAccount } from '@/core/network/answers/bankAccounts';
import type { SettlementAccountFields } from '@/core/network/services/social';
import type { Rules } from '@/core/ui/forms/useCheckedForm';
import { yupRequired } from '@/core/utils/formRules';

export const MOST_ACCOUNTS = 5;

/** The others stay in the server's order. */
export const defaultFirst = (accounts: readonly SettlementAccount[]) => [
  ...accounts.filter(account => account.is_default),
  ...accounts.filter(account => !account.is_default),
];

export interface AccountForm {
  bank: Bank | null;
  bank_account_number: string;
  account_holder: string;
}

/** Older accounts have only the name of their bank. */
const bankOf = ({ bank, bank_id, bank_name }: Partial<SettlementAccount>): Bank | null => {
  const id = bank?.id ?? bank_id;
  return id || bank_name ? { ...bank, id: id ?? '', name: bank?.name || bank_name } : null;
};

export const accountForm = (account: Partial<SettlementAccount> = {}): AccountForm => ({
  bank: bankOf(account),
  bank_account_number: account.bank_account_number ?? '',
  account_holder: account.account_holder ?? '',
});

export const accountRules: Rules<AccountForm> = {
  bank: bank => yupRequired('error_validate')(bank?.name),
  bank_account_number: yupRequired('error_validate'),
  account_holder: yupRequired('error_validate'),
};

/** The account with what the form says. Its `bank` record stays: the server goes by `bank_id`. */
export const accountToSave = (form: AccountForm, known: Partial<SettlementAccount> = {}): SettlementAccountFields => ({
  ...known,
  bank_id: form.bank?.id || known.bank_id,
  bank_name: form.bank?.name,
  bank_account_number: form.bank_account_number.trim(),
  account_holder: form.account_holder.trim(),
});

/** What an account is recognised by when the server lists it. */
export const outlineOf = ({ bank, bank_id, bank_account_number, account_holder }: SettlementAccountFields) =>
  `settlement account: ${JSON.stringify([String(bank?.id ?? bank_id), bank_account_number, account_holder])}`;
