/*
 * Joins the hooks for the country, the typed text and the frame into one field for a number or an
 * address. The country appears and disappears with each change of the text.
 */
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { useNumberCountry } from '../hooks/useNumberCountry';
import { usePhoneFieldFrame } from '../hooks/usePhoneFieldFrame';
import { useTypedText } from '../hooks/useTypedText';
import { CountryOfNumber } from './CountryOfNumber';
import type { PhoneFieldProps } from './MyPhoneInput';

/** Takes a phone number or an e-mail address. Only what may become a national number has a country before it. */
export function MyPhoneEmailInput(props: PhoneFieldProps) {
  const { value = '', phoneCode, onPhoneCodeChanged, onTextChanged, isSearchType = false, ...field } = props;
  const { country, chooseCountry } = useNumberCountry(phoneCode, onPhoneCodeChanged);
  const [typed, setTyped] = useTypedText(value, onTextChanged, isSearchType);
  const frame = usePhoneFieldFrame(props);
  // \p{Nd} covers decimal digits of any script, and the star lets an empty field match, so the
  // country is there from the start. One other character, such as the plus in +8210, hides it.
  return (
    <TextInputView
      autoCapitalize="none"
      keyboardType="email-address"
      {...field}
      {...frame}
      smallIconCountryCode={/^\p{Nd}*$/u.test(typed) && <CountryOfNumber country={country} onPress={chooseCountry} />}
      value={typed}
      onTextChanged={setTyped}
    />
  );
}
