import { useEffect } from 'react';
import type { Country } from '@/core/i18n/countries';
import { getCurrentCountry } from '@/core/i18n/currentCountry';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';

/**
 * The country of a number's calling code. A field that has no code yet starts with the person's own country, and its owner
 * is told.
 */
export function useNumberCountry(phoneCode: string | undefined, onPhoneCodeChanged?: (phoneCode: string) => void) {
  const country = getCurrentCountry(phoneCode);
  const dialCode = country?.dial_code;

  useEffect(() => {
    if (dialCode && dialCode !== phoneCode) onPhoneCodeChanged?.(dialCode);
  }, [dialCode, phoneCode, onPhoneCodeChanged]);

  const chooseCountry = () =>
    navigate(ScreenConstant.CHOOSE_COUNTRY, {
      code: country?.code,
      filterOTPSupported: true,
      callback: (chosen: Pick<Country, 'dial_code'>) => onPhoneCodeChanged?.(chosen.dial_code),
    });

  return { country, chooseCountry };
}
