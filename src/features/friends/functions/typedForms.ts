import { digitsOf } from '@/core/utils/digits';
import { getCorrectPhone } from '@/core/utils/phone';
import { sanitizeText } from '@/core/utils/text';

type Text = string | null | undefined;

/** Part of a number as a row shows it, with dashes and brackets. */
const NUMBER = /^\p{Nd}[\p{Nd}\s()./\p{Pd}]*$/u;

/**
 * What is typed into a search, as names and numbers are compared. A number is also looked for with its country's code, and
 * by its digits without the national zero.
 */
export function typedForms(text: string): string[] {
  const typed = sanitizeText(text);
  if (!typed) return [];
  const forms = /\p{Nd}/u.test(typed) ? [typed, getCorrectPhone(undefined, typed)] : [typed];
  const digits = NUMBER.test(typed) ? digitsOf(typed).replace(/^0+/, '') : '';
  return digits.length > 1 ? [...forms, digits] : forms;
}

/** Whether a person is found by what was typed: by a part of a name, or of the number in any way of writing it. */
export function personSearch(text: string) {
  const forms = typedForms(text);
  const holds = (part: Text) => !!part && forms.some(form => sanitizeText(part).includes(form));
  return (names: readonly Text[], phone: Text) =>
    forms.length === 0 || names.some(holds) || holds(phone && getCorrectPhone(undefined, phone));
}
