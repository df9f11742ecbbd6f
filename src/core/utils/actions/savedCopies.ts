import { files } from '@/core/platform/files';
import { accessorsOf } from '@/core/storage/keyValue';
import { SAVED_COPIES } from '@/core/storage/settings';

/** Read as a whole, so it must stay small. An older copy that is opened again is downloaded again. */
const MAX_COPIES = 500;

/** The address that each saved file came from, by the place where it lies. */
const [store, getStored] = accessorsOf<Record<string, string>>(SAVED_COPIES);

export function rememberCopy(place: string, url: string) {
  const { [place]: _, ...others } = getStored() ?? {};
  try {
    store(Object.fromEntries([...Object.entries(others), [place, url]].slice(-MAX_COPIES)));
  } catch {
    console.debug('A saved file could not be noted.');
  }
}

/** For a removed file: another one may be on its way to the same place. */
export function forgetCopy(place: string) {
  const { [place]: _, ...others } = getStored() ?? {};
  store(others);
}

/** Where the saved files lie. */
export const findSavedPlaces = () => new Set(Object.keys(getStored() ?? {}));

/** Only the address tells files apart: a corrected document often has the old one's name, and even its size. */
export async function findCopy(url: string): Promise<string | undefined> {
  for (const [place, address] of Object.entries(getStored() ?? {})) {
    if (address === url && (await files.exists(place))) return place;
  }
  return undefined;
}
