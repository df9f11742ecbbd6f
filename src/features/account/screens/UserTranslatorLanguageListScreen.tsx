/*
 * Shows a searchable list of translation languages with one radio choice, and hands the chosen
 * `language` to the route's callback on save. The search text narrows the rows but leaves the
 * choice alone, so a ticked language that is filtered out is still the one saved. The choice is
 * kept together with the route value it started from, which lets the screen start afresh when it
 * is given another one. Pressing a row changes local state; only the save button calls back.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { TranslationLanguage } from '@/core/network/answers/profiles';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { globalStyles } from '@/core/ui/globalStyles';
import { CountryFlag } from '@/core/ui/images/CountryFlag';
import { MySearch } from '@/core/ui/inputs/MySearch';
import { useAnnouncedResults } from '@/core/ui/inputs/useAnnouncedResults';
import { MyRow } from '@/core/ui/layout/containers';
import { MyDivider } from '@/core/ui/layout/dividers';
import { KeyboardAvoidingView } from '@/core/ui/layout/keyboardViews';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MyList } from '@/core/ui/lists/MyList';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { includeText } from '@/core/utils/text';
import { useTranslationLanguages } from '../hooks/useTranslationSettings';

interface Params {
  /** The `language` of the record that is ticked at first. */
  targetLanguage?: string;
  callback?: (language?: string) => void;
}

interface LanguageRowProps {
  item: TranslationLanguage;
  isChosen: boolean;
  /**
   * Receives the record's `language`, which is what the choice and the callback work with, and not
   * its `code`, which serves the flag and the list key.
   */
  onChoose: (language: string) => void;
}

/**
 * A checkbox drawn as a circle and announced as a radio button, since one language at most is
 * chosen. The row holds no state: the parent decides `isChosen`.
 */
function LanguageRow({ item, isChosen, onChoose }: LanguageRowProps) {
  const { color } = useTheme();
  return (
    <MyCheckbox
      role="radio"
      type={TypeCheckBox.CIRCLE}
      isChecked={isChosen}
      onClick={() => onChoose(item.language)}
      leftComponent={
        <MyRow style={styles.name}>
          <CountryFlag code={item.code} />
          <MyTextSm numberOfLines={1} style={styles.text}>
            {item.name}
          </MyTextSm>
        </MyRow>
      }
      style={[styles.row, { borderColor: color.interface[30] }]}
    />
  );
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.USER_TRANSLATOR_LANGUAGE_LIST_SCREEN]: Params;
  }
}

/** The languages that messages can be translated into; hands the chosen one back. */
export function UserTranslatorLanguageListScreen() {
  const { targetLanguage, callback } = useRouteParams(ScreenConstant.USER_TRANSLATOR_LANGUAGE_LIST_SCREEN);
  const { t } = useTranslation();
  const languages = useTranslationLanguages();
  const [query, setQuery] = useState('');
  // Derived on each render from the full list and the query, so there is no second list to keep in
  // step when the languages arrive or change.
  const shown = languages.filter(({ name }) => includeText(name, query));
  useAnnouncedResults(query, shown.length);
  // `given` remembers which route value `chosen` was set from; pressing a row replaces `chosen`
  // and keeps `given` equal to the route.
  const [choice, setChoice] = useState({ given: targetLanguage, chosen: targetLanguage });
  // Setting state during render makes React render again before it goes on to the children, so no
  // row is drawn with the old tick. With given 'en' and chosen 'fr', a route value of 'ja' makes
  // both 'ja'. The condition is false on the next pass, which is what ends the loop.
  if (choice.given !== targetLanguage) setChoice({ given: targetLanguage, chosen: targetLanguage });

  const save = () => {
    // Runs before `goBack`, so the caller has the choice by the time it is visible again. Without
    // any tick the value is undefined.
    callback?.(choice.chosen);
    goBack();
  };
  // The list key joins the code with the position, 'en' at index 0 giving 'en0', so two records
  // with the same code still get different keys.
  return (
    <TitledScreen title={t('title_user_setting_translator_language_list')}>
      <KeyboardAvoidingView behavior="height" style={globalStyles.fill}>
        <MySearch
          autoFocus
          returnKeyType="search"
          placeholder={t('hint_user_setting_translator_language_need_change')}
          onTextChange={setQuery}
        />
        <MyDivider />
        <MyList
          data={shown}
          extraData={choice.chosen}
          keyExtractor={({ code }, index) => code + index}
          renderItem={({ item }) => (
            <LanguageRow
              item={item}
              isChosen={item.language === choice.chosen}
              onChoose={chosen => setChoice({ given: targetLanguage, chosen })}
            />
          )}
        />
        <MyPrimaryBottomButton title={t('btn_user_setting_translator_language_save')} onPress={save} />
      </KeyboardAvoidingView>
    </TitledScreen>
  );
}

/**
 * `name` takes the free width and so pushes the radio mark to the far side; `flexShrink` lets a
 * long name give way instead of pushing past the row.
 */
const styles = StyleSheet.create({
  row: { height: normalize(50), marginHorizontal: Spacing.md, borderBottomWidth: normalize(0.5) },
  name: { flex: 1, alignItems: 'center', gap: Spacing.xs },
  // As wide as the name, or one in Arabic would stand far from its flag.
  text: { flexShrink: 1 },
});
