/*
 * Lists the languages as one radio group. A press doesn't switch at once: `confirmLanguage`
 * receives a callback, and `applyLanguage` runs when that callback is called. A long press goes to
 * `handleAddDevLanguage` with the same code.
 */
import { ScrollView } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { Spacing } from '@/core/ui/sizes';
import { confirmLanguage } from '../components/confirmLanguage';
import { LanguageRow } from '../components/LanguageRow';
import { applyLanguage } from '../data/targetLanguage';
import { useLanguageList } from '../hooks/useLanguageList';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.SETTING_LANGUAGE]: { isFromLogin?: boolean };
  }
}

/** The languages of the app, each under its own name. */
export function SettingLanguageScreen() {
  const { t } = useTranslation();
  // `selected` is a language code like the entries of `languages`, so comparing the two ticks the
  // matching row; if no entry equals it, no row is ticked.
  const { languages, selected, handleAddDevLanguage } = useLanguageList();
  return (
    <TitledScreen title={t('title_setting_languages')}>
      <ScrollView role="radiogroup" contentContainerStyle={{ gap: Spacing.xs, padding: Spacing.md }}>
        {languages.map(code => (
          <LanguageRow
            key={code}
            code={code}
            isLanguageScreen
            isSelected={code === selected}
            onPress={() => confirmLanguage(() => void applyLanguage(code))}
            onLongPress={() => handleAddDevLanguage(code)}
          />
        ))}
      </ScrollView>
    </TitledScreen>
  );
}
