import { useState } from 'react';
import { getCorrectLanguage, getCurrentLanguage, getLanguageDatas, isDevLanguage } from '@/core/i18n/languages';
import { useTranslation } from '@/core/i18n/useTranslation';
import { withDevLanguage } from '../functions/languageList';

/** The languages of a chooser, and which one is chosen. It follows the app whenever that changes its language. */
export function useLanguageList() {
  const { language } = useTranslation();
  const [added, setAdded] = useState<readonly string[]>([]);
  const [choice, setChoice] = useState({ language, selected: getCurrentLanguage() });
  if (choice.language !== language) setChoice({ language, selected: getCurrentLanguage() });

  const twins = isDevLanguage(choice.selected) ? [...added, getCorrectLanguage(choice.selected)] : added;
  return {
    languages: twins.reduce<readonly string[]>(withDevLanguage, getLanguageDatas()),
    selected: choice.selected,
    select: (selected: string) => setChoice({ language, selected }),
    /** For a long press: lists the language's developer twin as well. */
    handleAddDevLanguage: (code: string) => setAdded([...added, code]),
  };
}
