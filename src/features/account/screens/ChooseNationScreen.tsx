/*
 * Lets the person pick a country from countryDatas and writes it to their profile. A tap on a row
 * changes local state only; the apply button opens a confirmation, and its OK button sends the
 * update. If the update reports success, UPDATE_HOLIDAY_SETTING is emitted for whoever listens.
 */
import { useState } from 'react';
import { ScrollView } from 'react-native';
import { countryDatas } from '@/core/i18n/countries';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { Spacing } from '@/core/ui/sizes';
import { myEmitter, type NoPayload } from '@/core/utils/emitter';
import { showAlertDialog } from '@/core/utils/feedback';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { LanguageRow } from '../components/LanguageRow';
import { useUpdateCountry } from '../hooks/useProfileChanges';

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    UPDATE_HOLIDAY_SETTING: NoPayload;
  }
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CHOOSE_NATION_SCREEN]: NoParams;
  }
}

/** The country that the person's profile names, by which the planner knows their holidays. */
export function ChooseNationScreen() {
  const { t } = useTranslation();
  const { updateCountry } = useUpdateCountry();
  const stored = useProfile().profile?.country || 'ko';
  // The choice remembers the stored country it was made against. Without a profile, stored is
  // 'ko'; when the profile then arrives with 'vi', the remembered 'ko' no longer matches and the
  // choice starts again at 'vi'.
  const [choice, setChoice] = useState({ stored, country: stored });
  // Setting state during render makes React render again at once, before the rows are drawn with
  // the outdated choice. The condition keeps this from looping, as both values agree the next
  // time.
  if (choice.stored !== stored) setChoice({ stored, country: stored });

  // The event waits for the update and depends on its result, so listeners do not react to a
  // country that was not stored.
  const confirmChangeNation = async () => {
    if (await updateCountry({ country: choice.country })) myEmitter.emit('UPDATE_HOLIDAY_SETTING', {});
  };
  const apply = () =>
    showAlertDialog({
      message: t('title_setting_nation_confirm'),
      buttons: [
        { text: t('btn_app_cancel'), style: 'cancel' },
        { text: t('btn_app_ok'), onPress: () => void confirmChangeNation() },
      ],
    });

  return (
    <TitledScreen title={t('title_choose_country')}>
      <ScrollView role="radiogroup" contentContainerStyle={{ gap: Spacing.xs, padding: Spacing.md }}>
        {countryDatas.map(({ language }) => (
          <LanguageRow
            key={language}
            code={language}
            isSelected={language === choice.country}
            onPress={() => setChoice({ stored, country: language })}
          />
        ))}
      </ScrollView>
      <MyPrimaryBottomButton title={t('btn_app_apply')} onPress={apply} />
    </TitledScreen>
  );
}
