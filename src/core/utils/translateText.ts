import { isoLanguage } from '@/core/i18n/languageRows';
import { language as onDevice } from '@/core/platform/language';
import { isKoreanCharacter } from './text';

/** The detector's codes, and the translator's for them. */
const detectedCodes = new Map([
  ['cmn', 'zh'],
  ['eng', 'en'],
  ['vie', 'vi'],
  ['kor', 'ko'],
]);

function translatorCode(code?: string | null) {
  const plain = code?.split('_')[0];
  return plain && (detectedCodes.get(plain) ?? isoLanguage(plain));
}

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
