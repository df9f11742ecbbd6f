// Apart from `countries.ts`, which the first screen imports: the phone number library is large.
import { parsePhoneNumberFromString } from 'libphonenumber-js/max';
import { getCountryByDialCode, getCountryByLanguage, type Country } from './countries';
import { getOwnPhone } from './ownPhone';

/** These match with or without "+"; other calling codes only as the table writes them. */
const commonDialCodes = new Set(['84', '82', '86', '1', '61', '81', '7', '34']);

/** The country that phone fields start with: the given calling code's, else the person's own. */
export function getCurrentCountry(dialCode?: string | null): Country | undefined {
  if (dialCode) {
    const digits = dialCode.replaceAll('+', '');
    return getCountryByDialCode(commonDialCodes.has(digits) ? `+${digits}` : dialCode);
  }
  const phone = getOwnPhone();
  const callingCode = phone && parsePhoneNumberFromString(`+${phone}`)?.countryCallingCode;
  return callingCode ? getCountryByDialCode(`+${callingCode}`) : getCountryByLanguage();
}
