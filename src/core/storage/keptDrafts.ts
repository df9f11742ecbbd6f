import { getLocalStorageItem, setLocalStorageItem, storage } from './keyValue';

/** A sign-out deletes it. A form's name never changes, or an update would lose what is half-written in it. */
const keyOf = (name: string) => `DARO_DRAFT_${name}`;

/** What is being written under this name. Dates come back as texts. */
export const getKeptDraft = <Draft>(name: string) => getLocalStorageItem<Draft>(keyOf(name));

/** For what was sent, saved or given up. */
export const forgetDraft = (name: string) => storage.delete(keyOf(name));

/**
 * Keeps what is being written for when its page opens again, also after the app went away without warning: a phone ends it
 * to make room, perhaps for the camera, and a browser's page is reloaded when another tab takes the app over.
 */
export function keepDraft(name: string, draft: object | undefined) {
  if (!draft) return forgetDraft(name);
  try {
    setLocalStorageItem(keyOf(name), draft);
  } catch (error) {
    console.debug('CheckDraft: no room to keep it', error);
  }
}

/** After an update, finds what was typed into a form before it, when its draft had another name. */
export function takeFormerDraft<Draft>(name: string, formerly: string, isOfThisForm: (draft: Draft) => boolean) {
  const draft = getKeptDraft<Draft & object>(formerly);
  if (!draft || getKeptDraft(name) || !isOfThisForm(draft)) return;
  forgetDraft(formerly);
  keepDraft(name, draft);
}
