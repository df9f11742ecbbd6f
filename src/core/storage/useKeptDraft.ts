import { useEffect } from 'react';
import { getLocalStorageItem, setLocalStorageItem, storage } from './keyValue';

/** A sign-out deletes it. */
const keyOf = (name: string) => `DARO_DRAFT_${name}`;

/** What is being written under this name. Dates come back as texts. */
export const getKeptDraft = <Draft>(name: string) => getLocalStorageItem<Draft>(keyOf(name));

export function keepDraft(name: string, draft: object) {
  try {
    setLocalStorageItem(keyOf(name), draft);
  } catch (error) {
    console.debug('CheckDraft: no room to keep it', error);
  }
}

/** For what was sent, saved or given up. */
export const forgetDraft = (name: string) => storage.delete(keyOf(name));

/**
 * Keeps what is being written until it is forgotten, or nothing is written any more: also when its page closes, and when
 * the app goes away without warning. A phone ends it to make room, perhaps for the camera, and a browser's page is
 * reloaded when another tab takes the app over.
 */
export function useKeptDraft(name: string | undefined, draft: object | undefined) {
  useEffect(() => {
    if (!name) return;
    if (draft) keepDraft(name, draft);
    else forgetDraft(name);
  }, [name, draft]);
}
