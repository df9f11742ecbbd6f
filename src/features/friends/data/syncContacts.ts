import { getCurrentCountry } from '@/core/i18n/currentCountry';
import { getOwnPhone } from '@/core/i18n/ownPhone';
import { socialApi } from '@/core/network/services/registry';
import { contacts } from '@/core/platform/contacts';
import { onLocalDataCleared } from '@/core/storage/personal';
import { getContactsHash, getLastContactsList, saveContactsHash, saveLastContactsList } from '@/core/storage/settings';
import { isLoggedApp } from '@/core/storage/signInKeys';
import { requestReadContactPermission } from '@/core/utils/actions/permissions';
import { md5InPieces } from '@/core/utils/digests';
import { myEmitter } from '@/core/utils/emitter';
import { latest } from '@/core/utils/generation';
import { getCorrectPhone } from '@/core/utils/phone';
import { wait, waitForConditionWithTimeout } from '@/core/utils/timing';
import { TOGGLE_LOADING } from '../constants/searchEvents';
import { SortType } from '../constants/sortType';
import { addToBook, searchTextOf, withAccounts, type PhoneContact } from '../functions/phoneContacts';
import { sortContactListByType } from '../functions/sortPeople';

/** How many contacts are read without a pause, which lets touches and frames through. */
const SLICE = 200;
const PROFILE_WAIT = 5000;

export const getOwnDialCode = () => getCurrentCountry()?.dial_code ?? '+1';

/** Right after a sign-in the own number isn't there yet, and every national number would get a wrong country. */
async function knowOwnNumber() {
  const isKnown = () => !isLoggedApp() || !!getOwnPhone();
  if (!isKnown()) await waitForConditionWithTimeout(isKnown, PROFILE_WAIT).catch(() => {});
}

/** Works through a long list in slices, between which the screen can move. */
async function inSlices<T>(items: readonly T[], work: (slice: readonly T[]) => void) {
  for (let start = 0; start < items.length; start += SLICE) {
    work(items.slice(start, start + SLICE));
    await wait(1);
  }
}

async function readBook(dialCode: string): Promise<PhoneContact[]> {
  const entries = new Map<string, PhoneContact>();
  await inSlices(await contacts.readAll(), slice => slice.forEach(contact => addToBook(entries, contact, dialCode)));
  // Nobody adds or invites themselves.
  entries.delete(getCorrectPhone('', getOwnPhone()));
  return [...entries.values()];
}

/** The MD5 of the list as JSON. */
async function hashOf(entries: readonly PhoneContact[]) {
  const hash = md5InPieces();
  let separator = '[';
  await inSlices(entries, slice => {
    hash.add(separator + JSON.stringify(slice).slice(1, -1));
    separator = ',';
  });
  hash.add(entries.length > 0 ? ']' : '[]');
  return hash.end();
}

/** Undefined if there is none that can be read. */
function readStoredList(): PhoneContact[] | undefined {
  try {
    const list: unknown = JSON.parse(getLastContactsList() ?? '');
    return Array.isArray(list) ? list : undefined;
  } catch {
    return undefined;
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

/** The list, ready to be searched. */
async function prepared(list: readonly PhoneContact[]) {
  await inSlices(list, slice => slice.forEach(searchTextOf));
  return list;
}

async function sync(): Promise<readonly PhoneContact[] | undefined> {
  const isWanted = latest();
  if (!(await requestReadContactPermission(false, false))) return undefined;
  myEmitter.emit(TOGGLE_LOADING, true);
  await knowOwnNumber();
  const dialCode = getOwnDialCode();
  const entries = await readBook(dialCode);
  const hash = await hashOf(entries);
  const stored = readStoredList();
  if (stored && hash === getContactsHash()) return prepared(stored);

  const found = await findAccounts(entries, stored ?? []);
  if (!isWanted()) return undefined;
  const matched = withAccounts(entries, stored ?? [], found ?? [], dialCode);
  await wait(1);
  const list = sortContactListByType(SortType.NAME, matched);
  // Stored only once the server has answered, so that the next sync sends the changes again.
  if (found) {
    await wait(1);
    if (!isWanted()) return undefined;
    saveLastContactsList(JSON.stringify(list));
    saveContactsHash(hash);
  }
  return prepared(list);
}

let running: Promise<readonly PhoneContact[] | undefined> | undefined;
onLocalDataCleared(() => (running = undefined));

/**
 * The contact book with its accounts. Undefined without the permission, or if the book can't be read. Whoever asks
 * while it is being read gets the same list.
 */
export function syncContacts() {
  if (running) return running;
  const own = sync()
    .catch(() => void console.debug('CheckContacts: the contact book could not be read'))
    .finally(() => {
      // Another one runs already if somebody else has signed in meanwhile.
      if (running && running !== own) return;
      running = undefined;
      myEmitter.emit(TOGGLE_LOADING, false);
    });
  running = own;
  return own;
}
