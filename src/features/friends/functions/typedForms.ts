import { getCorrectPhone } from '@/core/utils/phone';
import { sanitizeText } from '@/core/utils/text';

/** What is typed into a search, as names and numbers are compared: a national number also with its country's code. */
export function typedForms(text: string): string[] {
  const typed = sanitizeText(text);
  if (!typed) return [];
  return /\d/.test(typed) ? [typed, getCorrectPhone(undefined, typed)] : [typed];
}
