import { getLocalStorageItem, setLocalStorageItem } from '@/core/storage/keyValue';
import { saveLanguage } from '@/core/storage/settings';
import i18n from './i18n';
import { getCorrectLanguage, Languages } from './languages';

/** Tells the server the signed-in person's language. Fails when the server didn't hear it. */
export type TellServer = (targetLanguage: string) => Promise<unknown>;

/** Set while the server has an older choice than this device. Signing out forgets it. */
const UNTOLD = 'DARO_TARGET_LANGUAGE_UNTOLD';
const languages = new Set<string>(Object.values(Languages));

// A language is stored before it is shown: numbers and requests go by the stored one, and are there in the first drawing.

let choices = 0;
/** To be taken before the own profile is asked for: its answer says nothing about a choice made since. */
export const getLanguageMark = () => choices;

/** A person's choice. It holds offline, too: the server then hears of it with the next own profile. */
export async function chooseLanguage(language: string, tellServer?: TellServer) {
  const mark = ++choices;
  if (tellServer) {
    const isTold = await tellServer(getCorrectLanguage(language)).then(
      () => true,
      () => false,
    );
    const isNewest = mark === choices;
    // Which of two calls the server heard last, nobody knows.
    setLocalStorageItem(UNTOLD, !isTold || !isNewest);
    if (!isNewest) return;
    // A profile asked for during the call may have been read before the server heard the choice.
    choices++;
  }
  saveLanguage(language);
  await i18n.changeLanguage(language);
}

/** What the own profile's target language means for the app: it follows the server, unless the server is behind. */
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
