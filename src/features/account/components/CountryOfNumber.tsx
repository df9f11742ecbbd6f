/*
 * Draws the flag, dial code and arrow that stand before a phone number, as one button. The parent
 * owns the country and decides what a press does.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { getCountryName, type Country } from '@/core/i18n/countries';
import { useTranslation } from '@/core/i18n/useTranslation';
import { hitSlop } from '@/core/ui/buttons/hitSlop';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { CountryFlag } from '@/core/ui/images/CountryFlag';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface CountryOfNumberProps {
  country?: Country;
  onPress: () => void;
}

/** Stands before a number: its country, which a tap changes. */
export function CountryOfNumber({ country, onPress }: CountryOfNumberProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Read aloud but not drawn: for a dial code of +82 the label ends with the country's name and
  // +82, while the screen shows (+82). Without a country the name is empty, and trim removes the
  // space left after the title; the flag's place and the arrow remain, so one can still be chosen.
  const name = country ? `${getCountryName(country.code)} ${country.dial_code}` : '';
  return (
    <MyTouchableOpacity
      aria-label={`${t('title_choose_country')} ${name}`.trim()}
      hitSlop={hitSlop}
      onPress={onPress}
      style={{ flexDirection: 'row', alignItems: 'center', marginEnd: Spacing.xs }}
    >
      <CountryFlag code={country?.code} />
      {country && <MyTextSm style={{ marginStart: Spacing.xls }}>{`(${country.dial_code})`}</MyTextSm>}
      <ChevronDown size={normalize(16)} color={color.interface[60]} style={{ marginStart: Spacing.xxxs }} />
    </MyTouchableOpacity>
  );
}
