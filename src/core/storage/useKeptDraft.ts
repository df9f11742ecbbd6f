import { useEffect } from 'react';
import { getLocalStorageItem, setLocalStorageItem, storage } from './keyValue';

/** A sign-out deletes it. */
const keyOf = (name: string) => `DARO_DRAFT_${name}`;

/** What was being written under this name when the app went away. Dates come back as texts. */
export const getKeptDraft = <Draft>(name: string) => getLocalStorageItem<Draft>(keyOf(name));

/** By key. Something may be begun twice: a form stays open beneath a chat that a notification has opened. */
const beingWritten = new Map<string, readonly object[]>();

function keepLast(key: string, drafts: readonly object[]) {
  beingWritten.set(key, drafts);
  const last = drafts.at(-1);
  if (!last) return storage.delete(key);
  try {
    setLocalStorageItem(key, last);
  } catch (error) {
    console.debug('CheckDraft: no room to keep it', error);
  }
}

/**
 * Keeps what is being written for when the app goes away without warning: a phone ends it to make room, perhaps for the
 * camera, and a browser's page is reloaded when another tab takes the app over. The draft still ends with the component,
 * and is undefined while nothing is written.
 */
export function useKeptDraft(name: string | undefined, draft: object | undefined) {
  useEffect(() => {
    if (!name || !draft) return undefined;
    const key = keyOf(name);
    const others = () => (beingWritten.get(key) ?? []).filter(each => each !== draft);
    keepLast(key, [...others(), draft]);
    return () => keepLast(key, others());
  }, [name, draft]);
}
