import { ScrollView } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { Spacing } from '@/core/ui/sizes';
import { LanguageRow } from '../components/LanguageRow';
import { applyLanguage } from '../data/targetLanguage';
import { confirmLanguage } from '../functions/confirmLanguage';
import { useLanguageList } from '../hooks/useLanguageList';

/** The languages of the app, each under its own name. */
export function SettingLanguageScreen() {
  const { t } = useTranslation();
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
