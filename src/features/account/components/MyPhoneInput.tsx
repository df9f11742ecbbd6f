import { useTranslation } from '@/core/i18n/useTranslation';
import { TextInputView, type TextInputViewProps } from '@/core/ui/inputs/TextInputView';
import { MyPhoneInputType } from '../constants/accountTypes';
import { readTypedNumber, showTypedNumber, splitWholeNumber } from '../functions/phoneField';
import { useNumberCountry } from '../hooks/useNumberCountry';
import { useTypedText } from '../hooks/useTypedText';
import { CountryOfNumber } from './CountryOfNumber';
import { usePhoneFieldFrame } from '../hooks/usePhoneFieldFrame';

export interface PhoneFieldProps extends Omit<TextInputViewProps, 'value'> {
  /** As the form holds it. */
  value?: string;
  /** "+82" */
  phoneCode?: string;
  onPhoneCodeChanged?: (phoneCode: string) => void;
  /** Tells the text only once nothing has been typed for a second. */
  isSearchType?: boolean;
  type?: MyPhoneInputType;
}

/** A phone number with its country. A whole number that is typed or pasted with its "+" brings its country along. */
export function MyPhoneInput(props: PhoneFieldProps) {
  const { value = '', phoneCode, onPhoneCodeChanged, onTextChanged, isSearchType = false, ...field } = props;
  const { t } = useTranslation();
  const { country, chooseCountry } = useNumberCountry(phoneCode, onPhoneCodeChanged);
  const [typed, setTyped] = useTypedText(value, onTextChanged, isSearchType);
  const frame = usePhoneFieldFrame(props);

  const onType = (text: string) => {
    const number = readTypedNumber(text);
    const whole = splitWholeNumber(number);
    if (whole) onPhoneCodeChanged?.(whole.phoneCode);
    setTyped(whole?.phone ?? number);
  };

  return (
    <TextInputView
      keyboardType="phone-pad"
      maxLength={16}
      placeholder={t('hint_login_phone_number')}
      {...field}
      {...frame}
      smallIconCountryCode={<CountryOfNumber country={country} onPress={chooseCountry} />}
      value={showTypedNumber(typed, country)}
      onTextChanged={onType}
    />
  );
}
