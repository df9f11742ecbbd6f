import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Country } from '@/core/i18n/countries';
import { getCurrentCountry } from '@/core/i18n/currentCountry';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { CountryFlag } from '@/core/ui/images/CountryFlag';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { myEmitter } from '@/core/utils/emitter';
import { useDebounce } from '@/core/utils/hooks/useDebounce';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { formatPhone, getCorrectPhone, isValidPhone } from '@/core/utils/phone';
import { checkPhoneFormat, removeSpecialCharacter } from '@/core/utils/text';
import type { world } from '@/core/utils/world';

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    /** The dial code that the search field applies. */
    SELECT_PHONE_CODE: string;
  }
}

interface SearchContactProps {
  value?: string;
  placeholder?: string;
  /** Called once the typing has paused. */
  onTextChanged?: (text: string) => void;
  /** A disabled field serves as a button, which calls `onFocus`. */
  isDisable?: boolean;
  onFocus?: () => void;
  selectedPhoneCode?: string;
  /** Gets each newly chosen dial code. */
  callback?: (dialCode: string) => void;
}

const QUIET_TIME = 600;
const WHOLE_NUMBER_LENGTH = 12;

function shownText(text: string, country?: Country) {
  const dialCode = country?.dial_code;
  const isWhole = isValidPhone(dialCode, text) && getCorrectPhone(dialCode, text).length >= WHOLE_NUMBER_LENGTH;
  return checkPhoneFormat(text) && isWhole ? formatPhone(text, country, true) : text;
}

function CountryChooser({ country, onChosen }: { country?: Country; onChosen: (dialCode: string) => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const open = () =>
    navigate(ScreenConstant.CHOOSE_COUNTRY, {
      code: country?.code,
      callback: (chosen: Country | typeof world) => 'dial_code' in chosen && onChosen(chosen.dial_code),
    });
  return (
    <MyTouchableOpacity
      aria-label={`${t('title_choose_country')}: ${country?.dial_code}`}
      style={styles.chooser}
      onPress={open}
    >
      <CountryFlag code={country?.code} />
      <MyTextSm autolink={false}>({country?.dial_code})</MyTextSm>
      <ChevronDown size={normalize(16)} color={color.interface[60]} />
    </MyTouchableOpacity>
  );
}

/** A search field for names and numbers. While it could be a number, a country can be chosen for it. */
export function SearchContactComponent({ value = '', selectedPhoneCode, isDisable, ...props }: SearchContactProps) {
  const [typed, setTyped] = useState({ value, text: value });
  if (typed.value !== value) setTyped({ value, text: value });
  const [chosen, setChosen] = useState({ given: selectedPhoneCode, code: selectedPhoneCode });
  if (chosen.given !== selectedPhoneCode) setChosen({ given: selectedPhoneCode, code: selectedPhoneCode });

  const { text } = typed;
  const country = getCurrentCountry(chosen.code);
  const dialCode = country?.dial_code;
  const report = useDebounce((cleaned: string) => props.onTextChanged?.(cleaned), QUIET_TIME, {
    leading: false,
    trailing: true,
  });

  const choose = (code: string) => {
    setChosen({ given: selectedPhoneCode, code });
    props.callback?.(code);
  };
  const announce = () => {
    if (dialCode) myEmitter.emit('SELECT_PHONE_CODE', dialCode);
  };
  useEmitter('SELECTED_FROM_COMBINE_SCREEN', code => code && choose(code));
  const announceChosen = useEffectEvent(announce);
  useEffect(() => announceChosen(), [dialCode]);

  const change = (input: string) => {
    const cleaned = removeSpecialCharacter(input);
    setTyped({ value, text: cleaned });
    report(cleaned);
    if (!cleaned) announce();
  };

  const field = (
    <TextInputView
      isFirst
      isDisable={isDisable}
      placeholder={props.placeholder}
      value={shownText(text, country)}
      onTextChanged={change}
      smallIconCountryCode={(!text || checkPhoneFormat(text)) && <CountryChooser country={country} onChosen={choose} />}
    />
  );
  if (!isDisable) return field;
  return (
    <MyTouchableOpacity aria-label={props.placeholder} onPress={props.onFocus}>
      <View pointerEvents="none">{field}</View>
    </MyTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  chooser: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'stretch',
    gap: Spacing.xxs,
    marginEnd: Spacing.xs,
  },
});
