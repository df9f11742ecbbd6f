import { language as onDevice } from '@/core/platform/language';
import { isKoreanCharacter } from './text';

/** Maps our language codes, and the detector's three-letter ones, to the translator's. */
const translatorCodes = new Map([
  ['cn', 'zh'],
  ['cmn', 'zh'],
  ['en', 'en'],
  ['eng', 'en'],
  ['vi', 'vi'],
  ['vie', 'vi'],
  ['ko', 'ko'],
  ['kor', 'ko'],
  ['jp', 'ja'],
  ['eg', 'ar'],
]);

const translatorCode = (code?: string | null) => code && (translatorCodes.get(code.split('_')[0]!) ?? code);

/** Undefined if the language can't be detected. */
export async function detectLanguage(text?: string | null): Promise<string | undefined> {
  if (!text) return undefined;
  if (text.length === 1 && isKoreanCharacter(text)) return 'ko';
  try {
    const code = await onDevice.identify(text);
    return code === 'und' ? undefined : code;
  } catch {
    return undefined;
  }
}

/** Translates on the device. Undefined if there is nothing to translate; rejects if the translator fails. */
export async function translateText(
  text: string,
  source: string | null | undefined,
  target: string | null | undefined,
): Promise<string | undefined> {
  const from = translatorCode(source || (await detectLanguage(text)));
  const to = translatorCode(target);
  return from && to && from !== to ? onDevice.translate(text, from, to) : undefined;
}
