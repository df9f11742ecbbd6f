import { DEFAULT_PHONE_CODE, isShortNumber, parsePhoneFromString } from './phone';

/** Korean numbers are dialled in their national form, others in the international one. */
export function getNumberToDial(text: string): string {
  if (isShortNumber(text)) return text;
  const { phone, phoneCode, number } = parsePhoneFromString(text);
  // A number in national form has no calling code.
  if (!phoneCode) return phone || text;
  const chosen = phone.startsWith('0') && phone.length < 10 ? phone : number || phoneCode + phone;
  if (!chosen.startsWith(DEFAULT_PHONE_CODE)) return chosen;
  const national = chosen.slice(DEFAULT_PHONE_CODE.length).replace(/^0/, '');
  // Service numbers such as 1588-0000 have no area code, so no zero before it.
  return national.startsWith('1') && national.length < 9 ? national : `0${national}`;
}
