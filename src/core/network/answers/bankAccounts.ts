/*
 * Shapes that decode banks and the accounts into which people are paid, each exported along with
 * the type derived from it.
 */
import { code, flag, idAsSent, label, listOrNone, record, text, type Decoded } from '../shapes';

/** `icon` is a vector picture on the photo host. */
export const Bank = record({ id: idAsSent }, { name: label, icon: text });
export type Bank = Decoded<typeof Bank>;

/**
 * Securities companies are read with the same shape as banks, so an entry of either list needs an
 * `id`.
 */
export const BankListAnswer = record({ banks: listOrNone(Bank), securities_companies: listOrNone(Bank) });
export type BankListAnswer = Decoded<typeof BankListAnswer>;

/** Where somebody receives money. */
export const SettlementAccount = record(
  { id: idAsSent },
  {
    bank: Bank,
    bank_id: idAsSent,
    bank_name: label,
    bank_account_number: code,
    account_holder: label,
    is_default: flag,
  },
);
export type SettlementAccount = Decoded<typeof SettlementAccount>;

export const SettlementAccountListAnswer = record({ items: listOrNone(SettlementAccount) });
export type SettlementAccountListAnswer = Decoded<typeof SettlementAccountListAnswer>;
