import { useRef } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { TextInputView, type TextInputHandle, type TextInputViewProps } from '@/core/ui/inputs/TextInputView';
import type { MyPhoneInputType } from '../constants/accountTypes';
import {
  digitsBehindCursor,
  placeBefore,
  readTypedNumber,
  showTypedNumber,
  splitWholeNumber,
} from '../functions/phoneField';
import { useNumberCountry } from '../hooks/useNumberCountry';
import { usePhoneFieldFrame } from '../hooks/usePhoneFieldFrame';
import { useTypedText } from '../hooks/useTypedText';
import { CountryOfNumber } from './CountryOfNumber';

export interface PhoneFieldProps extends Omit<TextInputViewProps, 'value' | 'ref'> {
  /** As the form holds it. */
  value?: string;
  /** "+82" */
  phoneCode?: string;
  onPhoneCodeChanged?: (phoneCode: string) => void;
  /** Tells the text only once nothing has been typed for a second. */
  isSearchType?: boolean;
  type?: MyPhoneInputType;
}

const LONGEST = 16;

/** A phone number with its country. A whole number that is typed or pasted with its "+" brings its country along. */
export function MyPhoneInput(props: PhoneFieldProps) {
  const { value = '', phoneCode, onPhoneCodeChanged, onTextChanged, isSearchType = false, ...field } = props;
  const { t } = useTranslation();
  const { country, chooseCountry } = useNumberCountry(phoneCode, onPhoneCodeChanged);
  const [typed, setTyped] = useTypedText(value, onTextChanged, isSearchType);
  const frame = usePhoneFieldFrame(props);
  const input = useRef<TextInputHandle>(null);
  const cursor = useRef(Infinity);
  const shown = showTypedNumber(typed, country);

  /** Grouping the digits anew throws the cursor to the end, where the next key would change another digit. */
  const keepCursor = (text: string, number: string) => {
    const behind = digitsBehindCursor(shown, text, cursor.current);
    if (behind === 0) return;
    const place = placeBefore(behind, showTypedNumber(number, country));
    cursor.current = place;
    setTimeout(() => input.current?.setSelection(place, place), 0);
  };

  const onType = (text: string) => {
    const number = readTypedNumber(text);
    const whole = splitWholeNumber(number);
    // Not the field's own limit: that would cut the last digits off a pasted number with blanks in it.
    if (!whole && number.length > typed.length && showTypedNumber(number, country).length > LONGEST) return;
    if (whole) onPhoneCodeChanged?.(whole.phoneCode);
    else keepCursor(text, number);
    setTyped(whole?.phone ?? number);
  };

  return (
    <TextInputView
      keyboardType="phone-pad"
      placeholder={t('hint_login_phone_number')}
      {...field}
      {...frame}
      ref={input}
      smallIconCountryCode={<CountryOfNumber country={country} onPress={chooseCountry} />}
      value={shown}
      onTextChanged={onType}
      onSelectionChange={event => {
        cursor.current = event.nativeEvent.selection.end;
      }}
    />
  );
}
