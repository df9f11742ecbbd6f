/*
 * Lets a person pick the translation language and give it back to the screen that asked. The
 * choice lives in local state: the list screen writes to it through a callback, and nothing
 * reaches the caller before the save button is pressed. Leaving by another way drops the choice.
 */
import { useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack, navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MySettingTwoLines } from '@/core/ui/rows/MySettingTwoLines';
import { Spacing } from '@/core/ui/sizes';
import { useTranslationLanguages } from '../hooks/useTranslationSettings';

interface Params {
  /** As the server's list calls it, like what comes back. */
  language?: string;
  callback?: (language?: string) => void;
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.USER_SETTING_TRANSLATOR_LANGUAGE_SCREEN]: Params;
  }
}

export function UserSettingTranslatorLanguageScreen() {
  const { language: given, callback } = useRouteParams(ScreenConstant.USER_SETTING_TRANSLATOR_LANGUAGE_SCREEN);
  const { t } = useTranslation();
  const [language, setLanguage] = useState(given);
  // Looks up the readable name for the stored `language` value. It is undefined while the list has
  // no such record, and the row then shows the raw value, or the placeholder if that is missing
  // too.
  const name = useTranslationLanguages().find(offered => offered.language === language)?.name;

  // The state setter itself is the callback, so saving in the list updates this screen underneath.
  const openList = () =>
    navigate(ScreenConstant.USER_TRANSLATOR_LANGUAGE_LIST_SCREEN, { targetLanguage: language, callback: setLanguage });
  const save = () => {
    // The caller gets the value before this screen closes. It may be undefined if nothing was ever
    // chosen.
    callback?.(language);
    goBack();
  };
  return (
    <TitledScreen title={t('title_user_setting_translator_language')}>
      <MySettingTwoLines
        label={t('title_user_setting_translator_language_need_change')}
        placeholder={t('hint_user_setting_translator_language_need_change')}
        value={name ?? language}
        onPress={openList}
      />
      <MyPrimaryButton
        hasMargin
        title={t('btn_user_setting_translator_language_save')}
        onPress={save}
        style={{ marginTop: Spacing.xsl }}
      />
    </TitledScreen>
  );
}
