import ChevronDown from 'lucide-react-native/icons/chevron-down';
import type { StyleProp, ViewStyle } from 'react-native';
import { getCountryCode } from '@/core/i18n/countries';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { CountryFlag } from '@/core/ui/images/CountryFlag';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { FramedButton } from './FramedButton';

interface ChangeLanguageProps {
  style?: StyleProp<ViewStyle>;
  /** In place of the language screen. */
  onOpenChooseLanguage?: () => void;
}

/** Shows the flag of the app's language and leads to the others. */
export function ChangeLanguageComponent({ style, onOpenChooseLanguage }: ChangeLanguageProps) {
  const { t, language } = useTranslation();
  const { color } = useTheme();
  const openLanguages = () => navigate(ScreenConstant.SETTING_LANGUAGE, { isFromLogin: true });
  return (
    <FramedButton
      aria-label={t('title_setting_languages')}
      onPress={onOpenChooseLanguage ?? openLanguages}
      style={style}
    >
      <CountryFlag code={getCountryCode(language)} />
      <ChevronDown size={normalize(16)} color={color.text[80]} />
    </FramedButton>
  );
}
