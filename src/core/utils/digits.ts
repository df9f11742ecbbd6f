/** The zeros of other scripts in which people type numbers: Arabic, Persian, Hindi, Bengali and full-width ones. */
const ZEROS = [0x0660, 0x06f0, 0x0966, 0x09e6, 0xff10];
const OTHER_DIGITS = /[\u0660-\u0669\u06F0-\u06F9\u0966-\u096F\u09E6-\u09EF\uFF10-\uFF19]/g;

const valueOf = (digit: string) => {
  const code = digit.charCodeAt(0);
  return String(code - ZEROS.find(zero => code >= zero && code < zero + 10)!);
};

/** Arabic keyboards have a decimal sign of their own, and full-width ones a wide point. */
const OTHER_POINTS = /[\u066B\uFF0E]/g;

/** The same text, with its digits and decimal points as every program reads them. */
export const withPlainDigits = (text: string) => text.replace(OTHER_DIGITS, valueOf).replace(OTHER_POINTS, '.');

/** Nothing but the text's digits. */
export const digitsOf = (text: string) => withPlainDigits(text).replace(/\D/g, '');
