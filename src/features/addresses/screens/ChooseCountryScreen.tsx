import RotateCw from 'lucide-react-native/icons/rotate-cw';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getCountryCode, type Country } from '@/core/i18n/countries';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { CountryFlag } from '@/core/ui/images/CountryFlag';
import { MySearch } from '@/core/ui/inputs/MySearch';
import { useAnnouncedResults } from '@/core/ui/inputs/useAnnouncedResults';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyList } from '@/core/ui/lists/MyList';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { makeTextHighlight, plainText } from '@/core/utils/markup';
import { world } from '@/core/utils/world';
import { useProfile } from '@/features/friends/hooks/useProfile';
import {
  areAllChosen,
  listCountries,
  searchCountries,
  toggleAllCountries,
  toggleCountry,
  type CountryCodes,
} from '../functions/countryList';

interface OneCountry {
  multiSelect?: false;
  code?: string;
  /** Gets the country's row of the table; for all countries, `world`. */
  callback?: (country: Country | typeof world) => void;
}

interface SeveralCountries {
  multiSelect: true;
  code?: CountryCodes;
  callback?: (codes: CountryCodes) => void;
}

export type CountryRoute = (OneCountry | SeveralCountries) & {
  /** Offers all countries at once, too. */
  global?: boolean;
  /** Only countries where one-time codes are sent. */
  filterOTPSupported?: boolean;
};

interface CountryRowProps {
  icon: React.ReactNode;
  text: string;
  isChosen: boolean;
  isOneOfMany: boolean;
  onPress: () => void;
}

function CountryRow({ icon, text, isChosen, isOneOfMany, onPress }: CountryRowProps) {
  return (
    <MyCheckbox
      role={isOneOfMany ? 'radio' : 'checkbox'}
      type={isOneOfMany ? TypeCheckBox.CIRCLE : TypeCheckBox.RECT}
      isChecked={isChosen}
      leftIcon={icon}
      leftText={text}
      onClick={onPress}
      style={styles.row}
    />
  );
}

/** The invisible mark keeps the code in order behind a name that is read from right to left. */
const nameWithCode = (name: string, dialCode: string) => `${name} \u200E(${dialCode})`;

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CHOOSE_COUNTRY]: CountryRoute;
  }
}

/** Picks one country, or several, and hands the choice back to the screen that asked. */
export function ChooseCountryScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const route = useRouteParams(ScreenConstant.CHOOSE_COUNTRY);
  const { profile } = useProfile(undefined, false);
  const [search, setSearch] = useState('');
  const [chosen, setChosen] = useState<CountryCodes>(
    route.multiSelect ? (route.code ?? []) : [route.code ?? ''].filter(Boolean),
  );

  const ownCode = getCountryCode(profile?.country);
  const countries = listCountries(route.filterOTPSupported ?? false, ownCode);
  const shown = searchCountries(countries, search, t);
  useAnnouncedResults(search, shown.length);
  const opensAt = search
    ? 0
    : Math.max(0, shown.findIndex(({ code }) => !route.multiSelect && code === route.code) - 1);

  const takeOne = (country: Country | typeof world) => {
    if (route.multiSelect) return;
    setChosen([country.code]);
    route.callback?.(country);
    goBack();
  };
  const press = (country: Country) =>
    route.multiSelect ? setChosen(toggleCountry(chosen, country.code)) : takeOne(country);
  const onSelectAll = () =>
    route.multiSelect ? setChosen(toggleAllCountries(chosen, shown, countries)) : takeOne({ ...world });

  const onRefresh = () => setChosen([]);
  const onApply = () => {
    if (route.multiSelect) route.callback?.(chosen);
    goBack();
  };

  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader title={t('title_choose_country')} />
      <MySearch placeholder={t('hint_choose_country_search')} onTextChange={setSearch} />
      {route.multiSelect && (
        <View style={styles.count}>
          <MyTextSm
            markup={t('title_open_chat_selected_country_count').format(makeTextHighlight(plainText(chosen.length)))}
            colorHighlight={color.secondary}
          />
          <MyPrimaryTextButton
            title={t('title_app_refresh')}
            icon={<RotateCw size={normalize(16)} color={color.secondary} />}
            onPress={onRefresh}
          />
        </View>
      )}
      {route.global && (
        <CountryRow
          icon={<MyText style={styles.globe}>{world.flag}</MyText>}
          text={t('title_open_chat_all_topic')}
          isChosen={route.multiSelect ? areAllChosen(chosen, shown, countries) : chosen.includes(world.code)}
          isOneOfMany={!route.multiSelect}
          onPress={onSelectAll}
        />
      )}
      <MyList
        // The profile's arrival orders the rows anew, and a search is read from its first hit.
        key={`${ownCode} ${search}`}
        data={shown}
        extraData={chosen}
        keyExtractor={({ code }) => code}
        initialScrollIndex={opensAt}
        empty={<EmptyScreen type={EmptyScreenType.SEARCH} />}
        renderItem={({ item }) => (
          <CountryRow
            icon={<CountryFlag code={item.code} width={normalize(20)} height={normalize(20)} />}
            text={nameWithCode(t(item.nation), item.dial_code)}
            isChosen={chosen.includes(item.code)}
            isOneOfMany={!route.multiSelect}
            onPress={() => press(item)}
          />
        )}
      />
      {route.multiSelect && (
        <MyPrimaryBottomButton title={t('btn_app_apply')} disable={chosen.length === 0} onPress={onApply} />
      )}
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({
  count: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: Spacing.md,
    paddingTop: Spacing.xs,
  },
  row: {
    height: normalize(50),
    marginHorizontal: Spacing.md,
    borderBottomWidth: 1,
    borderBottomColor: '#F8F7FA',
  },
  globe: { width: normalize(26), fontSize: FontSizes.xl },
});
