import { getCurrentCountry } from '@/core/i18n/currentCountry';
import { socialApi } from '@/core/network/services/registry';
import { contacts } from '@/core/platform/contacts';
import { getContactsHash, getLastContactsList, saveContactsHash, saveLastContactsList } from '@/core/storage/settings';
import { isLoggedApp } from '@/core/storage/signInKeys';
import { requestReadContactPermission } from '@/core/utils/actions/permissions';
import { md5 } from '@/core/utils/digests';
import { latest } from '@/core/utils/generation';
import { readBook, withAccounts, type PhoneContact } from '../functions/phoneContacts';

export const getOwnDialCode = () => getCurrentCountry()?.dial_code ?? '+1';

function readStoredList(): PhoneContact[] {
  try {
    return JSON.parse(getLastContactsList() ?? '[]');
  } catch {
    return [];
  }
}

/** The accounts of the numbers that are new or renamed. Undefined if the server couldn't be asked. */
async function findAccounts(entries: readonly PhoneContact[], stored: readonly PhoneContact[]) {
  if (!isLoggedApp()) return undefined;
  const names = new Map(stored.map(({ phone, name }) => [phone, name]));
  const changed = entries.filter(({ phone, name }) => names.get(phone) !== name);
  if (changed.length === 0) return [];
  try {
    return (await socialApi.syncContacts({ contacts: changed.map(({ phone, name }) => ({ phone, name })) })).users;
  } catch {
    console.debug('CheckContacts: the contact book could not be matched with accounts');
    return undefined;
  }
}

async function sync(): Promise<PhoneContact[] | undefined> {
  const isWanted = latest();
  if (!(await requestReadContactPermission(false, false))) return undefined;
  const dialCode = getOwnDialCode();
  const entries = readBook(await contacts.readAll(), dialCode);
  const hash = md5(JSON.stringify(entries));
  const stored = readStoredList();
  if (hash === getContactsHash()) return stored;

  const found = await findAccounts(entries, stored);
  if (!isWanted()) return undefined;
  const list = withAccounts(entries, [...stored.flatMap(({ user }) => user ?? []), ...(found ?? [])], dialCode);
  // Stored only once the server has answered, so that the next sync sends the changes again.
  if (found) {
    saveLastContactsList(JSON.stringify(list));
    saveContactsHash(hash);
  }
  return list;
}

let running: Promise<PhoneContact[] | undefined> | undefined;

/** The contact book with its accounts. Undefined without the permission, or if the book can't be read. */
export const syncContacts = () =>
  (running ??= sync()
    .catch(() => void console.debug('CheckContacts: the contact book could not be read'))
    .finally(() => (running = undefined)));
