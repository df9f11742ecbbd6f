import { useEffect } from 'react';
import { getLocalStorageItem, setLocalStorageItem, storage } from './keyValue';

/** A sign-out deletes it. */
const keyOf = (name: string) => `DARO_DRAFT_${name}`;

/** What was being written under this name when the app went away. Dates come back as texts. */
export const getKeptDraft = <Draft>(name: string) => getLocalStorageItem<Draft>(keyOf(name));

/**
 * Keeps what is being written for when the app goes away without warning: a phone ends it to make room, perhaps for the
 * camera, and a browser's page is reloaded when another tab takes the app over. The draft still ends with the component,
 * and is undefined while nothing is written.
 */
export function useKeptDraft(name: string | undefined, draft: object | undefined) {
  useEffect(() => {
    if (!name || !draft) return undefined;
    try {
      setLocalStorageItem(keyOf(name), draft);
    } catch (error) {
      console.debug('CheckDraft: no room to keep it', error);
    }
    return () => storage.delete(keyOf(name));
  }, [name, draft]);
}
