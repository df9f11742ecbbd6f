import i18n from '@/core/i18n/i18n';
import { getCorrectLanguage, Languages } from '@/core/i18n/languages';
import { getLocalStorageItem, setLocalStorageItem } from './keyValue';
import { saveLanguage } from './settings';

/** Sends the signed-in person's language to the server. Rejects if the request fails. */
export type TellServer = (targetLanguage: string) => Promise<unknown>;

/** Set while the server has an older choice than this device. Cleared at sign-out. */
const UNTOLD = 'DARO_TARGET_LANGUAGE_UNTOLD';
const languages = new Set<string>(Object.values(Languages));

// Store a language before showing it: number formats and requests read the stored one, also during the first render.

let choices = 0;
/** Take it before requesting the own profile, so that the response can't undo a choice made in the meantime. */
export const getLanguageMark = () => choices;

/** Applies the person's choice. Offline, it is sent to the server after the next fetch of the own profile. */
export async function chooseLanguage(language: string, tellServer?: TellServer) {
  const mark = ++choices;
  if (tellServer) {
    const isTold = await tellServer(getCorrectLanguage(language)).then(
      () => true,
      () => false,
    );
    const isNewest = mark === choices;
    // With two overlapping requests, we can't know which one the server handled last.
    setLocalStorageItem(UNTOLD, !isTold || !isNewest);
    if (!isNewest) return;
    // A profile requested during the call may still have the old language.
    choices++;
  }
  saveLanguage(language);
  await i18n.changeLanguage(language);
}

/** Switches the app to the own profile's language, unless this device has a newer choice to send. */
export async function followProfileLanguage(
  targetLanguage: string | null | undefined,
  mark: number,
  tellServer: TellServer,
) {
  if (mark !== choices) return;
  const current = getCorrectLanguage();
  if (!targetLanguage || getLocalStorageItem(UNTOLD)) {
    await tellServer(current);
    // A choice made meanwhile may have reached the server first, and been overwritten by this call.
    setLocalStorageItem(UNTOLD, mark !== choices);
    return;
  }
  const target = getCorrectLanguage(targetLanguage);
  if (target === current || !languages.has(target)) return;
  saveLanguage(target);
  await i18n.changeLanguage(target);
}
