import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { keyboard } from '@/core/platform/keyboard';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MySearch } from '@/core/ui/inputs/MySearch';
import { useAnnouncedResults } from '@/core/ui/inputs/useAnnouncedResults';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyList } from '@/core/ui/lists/MyList';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTabView } from '@/core/ui/tabs/MyTabView';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { choose, levelToOpen, nodesOfLevel } from '../functions/addressLevels';
import {
  getResultAddressSearch,
  getSelectAddressDisplay,
  makeSelectAddressTabs,
  SelectAddressTab,
  type AddressSelection,
  type RegionNode,
} from '../functions/selectAddress';
import { useSearchSelectAddress } from '../hooks/useSearchSelectAddress';

interface SelectAddressParams {
  /** The level at which the screen opens. */
  tabIndex?: SelectAddressTab;
  addressSelected?: AddressSelection;
  onSelected?: (selection: AddressSelection) => void;
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.SELECT_ADDRESS]: SelectAddressParams;
  }
}

/** Leads down a country's regions, a list for each level, and hands back the one that was reached. */
export function SelectAddressScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const {
    tabIndex = SelectAddressTab.PROVINCE,
    addressSelected = {},
    onSelected,
  } = useRouteParams(ScreenConstant.SELECT_ADDRESS);
  const [state, setState] = useState({ selection: addressSelected, level: levelToOpen(addressSelected, tabIndex) });
  const [search, setSearch] = useState('');
  const { ignoreSearch, setIgnoreSearch } = useSearchSelectAddress();
  const { selection, level } = state;
  const { province, district, ward } = selection;
  const chosenNames = [province, district, ward].map(getSelectAddressDisplay);
  const tabs = makeSelectAddressTabs().map(({ type, name }) => ({ type, name: chosenNames[type] ?? name }));
  const shown = getResultAddressSearch(nodesOfLevel(level, selection), search);
  useAnnouncedResults(search, shown.length);

  function clearTextSearch() {
    setSearch('');
    keyboard.dismiss();
  }

  function onItemPress(node: RegionNode) {
    clearTextSearch();
    setIgnoreSearch();
    const next = choose(node, level, selection);
    if (next.level !== undefined) return setState({ selection: next.selection, level: next.level });
    onSelected?.(next.selection);
    goBack();
  }

  function onTabPress(pressed: SelectAddressTab) {
    if (pressed > level) return;
    setState({ selection, level: pressed });
    clearTextSearch();
  }

  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader title={t('title_address_select')} hideLine />
      <MyTabView
        animationWhenInit
        filterTags={tabs}
        filterTag={level}
        onTabPress={type => onTabPress(type as SelectAddressTab)}
        style={styles.tabs}
      />
      <MySearch
        placeholder={t('hint_address_search')}
        onTextChange={text => {
          if (!ignoreSearch()) setSearch(text);
        }}
      />
      <MyList
        // Each level and each search is read from its top.
        key={`${level} ${search}`}
        data={shown}
        keyExtractor={({ id }) => String(id)}
        empty={<EmptyScreen />}
        renderItem={({ item }) => (
          <MyTouchableOpacity
            accessibilityRole="button"
            style={[styles.row, { borderColor: color.line }]}
            onPress={() => onItemPress(item)}
          >
            <MyTextSm autolink={false}>{getSelectAddressDisplay(item)}</MyTextSm>
          </MyTouchableOpacity>
        )}
      />
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({
  tabs: { flexGrow: 0 },
  row: {
    minHeight: normalize(48),
    justifyContent: 'center',
    paddingHorizontal: Spacing.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
});
