/*
 * Offers the countries as a searchable list of radio buttons, each with its flag, name and time
 * zone. The choice isn't stored here: the country code goes to the caller's callback, and the
 * screen closes. The typed text is the only state, and the visible rows are worked out from it on
 * each render.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { countryDatas, getTimeZoneDisplayByCountryCode } from '@/core/i18n/countries';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';
import { CountryFlag } from '@/core/ui/images/CountryFlag';
import { MySearch } from '@/core/ui/inputs/MySearch';
import { useAnnouncedResults } from '@/core/ui/inputs/useAnnouncedResults';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MyList } from '@/core/ui/lists/MyList';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useToday } from '@/core/utils/hooks/useClock';
import { DEFAULT_COUNTRY_CODE } from '@/core/utils/phone';
import { includeText } from '@/core/utils/text';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CHOOSE_TIME_ZONE_COUNTRY]: {
      country_code?: string;
      /** Not read: the offset follows from the country. */
      currentTimeZone?: number;
      /**
       * Gets the country code alone. A caller who needs the offset has to derive it from that.
       */
      callback?: (code: string) => unknown;
    };
  }
}

export function ChooseTimeZoneCountryScreen() {
  const { country_code, callback } = useRouteParams(ScreenConstant.CHOOSE_TIME_ZONE_COUNTRY);
  const { t } = useTranslation();
  // The time zone text is made for a given day, because daylight saving can change a country's
  // offset during the year.
  const today = useToday();
  const [search, setSearch] = useState('');
  // Searches the translated names, so the person finds a country by the name they see in the list,
  // not by its code or translation key.
  const shown = countryDatas.filter(({ nation }) => includeText(t(nation), search));
  useAnnouncedResults(search, shown.length);
  // An empty code counts as missing here too, so one country is marked as chosen even if the
  // caller has none.
  const chosen = country_code || DEFAULT_COUNTRY_CODE;

  function choose(code: string) {
    // Pressing the country that is already chosen neither calls back nor closes the screen. This
    // includes the default one when the caller passed no code.
    if (code === chosen) return;
    callback?.(code);
    goBack();
  }

  return (
    <TitledScreen title={t('title_choose_country')}>
      <MySearch placeholder={t('hint_choose_country_search')} onTextChange={setSearch} />
      <MyList
        data={shown}
        keyExtractor={({ code }) => code}
        empty={<EmptyScreen type={EmptyScreenType.SEARCH} />}
        renderItem={({ item: { code, nation } }) => (
          <MyCheckbox
            role="radio"
            type={TypeCheckBox.CIRCLE}
            isChecked={code === chosen}
            onClick={() => choose(code)}
            style={styles.row}
            rightComponent={
              <View style={styles.country}>
                <CountryFlag code={code} />
                <MyTextSm autolink={false} numberOfLines={1} style={styles.name}>
                  {`${t(nation)} ${getTimeZoneDisplayByCountryCode(code, t, today)}`}
                </MyTextSm>
              </View>
            }
          />
        )}
      />
    </TitledScreen>
  );
}

/**
 * The name may shrink within the row, so a long one is cut to its single line and the flag keeps
 * its place.
 */
const styles = StyleSheet.create({
  row: { height: normalize(50), paddingHorizontal: Spacing.sm },
  country: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, marginStart: Spacing.sm },
  name: { flexShrink: 1 },
});
