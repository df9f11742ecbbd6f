/*
 * Keeps the bank accounts into which a member can be paid out, and serves the fixed list of banks
 * to choose from. A stored row holds just the bank's id; the bank's record is looked up again
 * whenever an account is shown. Each change first finds the account among the caller's own.
 * Creating and deleting together keep one default account for as long as the member has any.
 */
import { randomUUID } from 'node:crypto';
import type {
  BankListAnswer,
  SettlementAccount,
  SettlementAccountListAnswer,
} from '@/core/network/answers/bankAccounts';
import { forGuests, forMembers, type Call, type Routes } from '../kernel/calls';
import type { Complete } from '../kernel/complete';
import type { Feature } from '../kernel/feature';
import { arbitraryAnswer, emptyListsAsNull, type PlainRules } from '../kernel/plain';
import { text, type Body } from '../kernel/reading';
import { badRequest, notFound } from '../kernel/refusal';
import { banks, securitiesCompanies } from './banks';

const MOST_ACCOUNTS = 5;

interface AccountRow {
  id: string;
  owner_id: string;
  bank_id: string;
  number: string;
  holder: string;
  is_default: number;
}

/** The bank's record may be that of the former bank: only the id counts. */
function readFields(body: Body): Pick<AccountRow, 'bank_id' | 'number' | 'holder'> {
  const bank_id = text(body.bank_id);
  // An id outside the fixed list is refused here, before anything is written.
  if (!banks.some(({ id }) => id === bank_id)) throw badRequest();
  return { bank_id, number: text(body.bank_account_number, 254), holder: text(body.account_holder, 254) };
}

/**
 * Turns a row into what the app gets. If the stored id is no longer in the list of banks, the
 * account is still shown, with null for the bank and its name.
 */
function accountRecord({ id, bank_id, number, holder, is_default }: AccountRow): Complete<SettlementAccount> {
  const bank = banks.find(known => known.id === bank_id) ?? null;
  return {
    id,
    bank,
    bank_id,
    bank_name: bank?.name ?? null,
    bank_account_number: number,
    account_holder: holder,
    is_default: is_default === 1,
  };
}

const accountsOf = ({ db, me }: Call) =>
  db.all<AccountRow>('SELECT * FROM bank_accounts WHERE owner_id = ? ORDER BY rowid', me);

/**
 * Looks among the caller's accounts alone, so somebody else's id is answered like one that doesn't
 * exist.
 */
function requireOwn(call: Call, id: unknown): AccountRow {
  const wanted = text(id);
  const row = accountsOf(call).find(account => account.id === wanted);
  if (!row) throw notFound();
  return row;
}

const routes: Routes = {
  'bank/list': forGuests((): BankListAnswer => ({ banks, securities_companies: securitiesCompanies })),

  'bank/account/list': forMembers((_, call): SettlementAccountListAnswer => ({
    items: accountsOf(call).map(accountRecord),
  })),

  'bank/account/create': forMembers((body, call) => {
    const known = accountsOf(call);
    if (known.length >= MOST_ACCOUNTS) throw badRequest('too_many_bank_accounts');
    // The first account becomes the default one, later ones don't.
    const row = { ...readFields(body), id: randomUUID(), owner_id: call.me, is_default: known.length === 0 ? 1 : 0 };
    call.db.put('bank_accounts', row);
    return accountRecord(row);
  }),

  'bank/account/update': forMembers((body, call) => {
    const { id } = requireOwn(call, body.bank_account_id);
    call.db.update('bank_accounts', readFields(body), 'id = ?', id);
    // Read again, so that the answer shows the row as it is now stored.
    return accountRecord(requireOwn(call, id));
  }),

  'bank/account/delete': forMembers((body, call) => {
    const removed = requireOwn(call, body.bank_account_id);
    call.db.run('DELETE FROM bank_accounts WHERE id = ?', removed.id);
    const next = accountsOf(call)[0];
    // The oldest account left takes over. With A as default, then B and C, deleting A makes B the
    // default, while deleting C changes nothing else.
    if (removed.is_default && next) call.db.update('bank_accounts', { is_default: 1 }, 'id = ?', next.id);
    return { is_deleted: true };
  }),
};

const tables = `
CREATE TABLE IF NOT EXISTS bank_accounts (
  id TEXT PRIMARY KEY,
  owner_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  bank_id TEXT NOT NULL,
  number TEXT NOT NULL,
  holder TEXT NOT NULL,
  is_default INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS bank_accounts_by_owner ON bank_accounts (owner_id);
`;

const plain: PlainRules = {
  calls: { 'bank/account/list': { answer: emptyListsAsNull }, 'bank/account/delete': arbitraryAnswer },
};

export const bankAccountsFeature: Feature = { tables, routes: { social: routes }, plain };
