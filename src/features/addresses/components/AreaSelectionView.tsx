/*
 * Shows two panes for choosing regions: the left list moves the focus between the whole country
 * and one province, and the right list ticks what lies under that focus. The focus is local state,
 * while the region tree and the selection come from useAreaSelection, and ticks go back through
 * its updaters. The parent isn't told of each tick; it pulls the result through the ref when it
 * needs it.
 */
import { useImperativeHandle, useState } from 'react';
import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { getCountryName } from '@/core/i18n/countries';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyCheckbox } from '@/core/ui/controls/MyCheckbox';
import { MyList } from '@/core/ui/lists/MyList';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useCustomTheme } from '@/core/ui/theme/useCustomTheme';
import { showError } from '@/core/utils/feedback';
import type { District, Province } from '@/core/utils/regionTree';
import { ticksOf, toggleCountry, toggleWholeProvince, type AreaSelection } from '../functions/areaSelection';
import { getSelectAddressDisplay, withoutChildren } from '../functions/selectAddress';
import { useAreaSelection } from '../hooks/useAreaSelection';

export interface AreaSelectionHandle {
  /** What is chosen. Undefined, and a toast, if that is nothing. */
  getData(): AreaSelection;
}

interface AreaSelectionViewProps {
  /** What to start from; without it the whole country. */
  provinces?: AreaSelection;
  /**
   * May change while the view is mounted; the focus then returns to the whole country.
   */
  country: string;
  ref?: Ref<AreaSelectionHandle>;
}

interface PlaceRowProps {
  name: string | undefined;
  isFocused: boolean;
  onPress: () => void;
}

function PlaceRow({ name, isFocused, onPress }: PlaceRowProps) {
  const { color } = useCustomTheme();
  return (
    <MyTouchableOpacity
      role="tab"
      aria-selected={isFocused}
      style={[styles.place, { backgroundColor: isFocused ? color.primary : color.background.secondary }]}
      onPress={onPress}
    >
      {/* Two lines, or "Chungcheongbuk-do" and "Chungcheongnam-do" would look the same on a narrow phone. */}
      <MyTextXs
        autolink={false}
        numberOfLines={2}
        adjustsFontSizeToFit
        style={{ color: isFocused ? color.primaryContrast : color.text[100] }}
      >
        {name}
      </MyTextXs>
    </MyTouchableOpacity>
  );
}

/** Provinces at one side, and at the other what of the focused one is chosen. */
export function AreaSelectionView({ provinces, country, ref }: AreaSelectionViewProps) {
  const { t } = useTranslation();
  const theme = useCustomTheme();
  const area = useAreaSelection(provinces, country);
  const { SelectAddressData: tree, provinceListSelected: selection, onUpdateProvinceList } = area;
  // The country is kept beside the id so that a switch of country can be noticed while rendering.
  // With exactly one starting province the view opens on it; with none or several the id is
  // undefined, which means the whole country.
  const [focus, setFocus] = useState({ country, id: provinces?.length === 1 ? provinces[0]!.id : undefined });
  // React renders again at once after a state change made during render, so the old id isn't
  // painted with the new country. The new state holds the new country, so the condition is false
  // the next time and this doesn't loop.
  if (focus.country !== country) setFocus({ country, id: undefined });
  // Also undefined when the tree doesn't hold the id, and the view then falls back to the whole
  // country. The object comes from the tree itself, which is why the left list may compare its
  // items with it by identity.
  const focused = tree.find(({ id }) => id === focus.id);

  // Without a dependency list the handle is rebuilt after each render, so getData closes over the
  // latest selection. A fixed list that left out the selection would hand the parent an old one.
  useImperativeHandle(ref, () => ({
    getData() {
      if (!selection) showError(t('error_choose_area_all_national'));
      return selection;
    },
  }));

  const { isAll, isTicked } = ticksOf(selection, focused);
  const rows: readonly (Province | District)[] = focused ? focused.children : tree;
  // One checkbox serves both levels: with a focused province it toggles that province as a whole,
  // otherwise the country.
  const onTickAllRightView = () =>
    onUpdateProvinceList(focused ? toggleWholeProvince(selection, focused) : toggleCountry(selection));
  // The casts hold because the rows come from the same test: children of the focused province are
  // districts, and the top of the tree holds provinces.
  const tick = (node: Province | District) =>
    focused
      ? area.onUpdateSelectedDistrict(focused, node as District)
      : area.onUpdateSelectedProvince(node as Province, true);

  return (
    <View style={styles.panes}>
      <View style={[styles.left, { backgroundColor: theme.color.background.secondary }]}>
        <MyList
          data={tree}
          extraData={[focused, country]}
          keyExtractor={({ id }) => String(id)}
          ListHeaderComponent={
            <PlaceRow
              name={getCountryName(country)}
              isFocused={!focused}
              onPress={() => setFocus({ country, id: undefined })}
            />
          }
          renderItem={({ item }) => (
            <PlaceRow
              name={getSelectAddressDisplay(item)}
              isFocused={item === focused}
              onPress={() => setFocus({ country, id: item.id })}
            />
          )}
        />
      </View>
      <View style={styles.right}>
        <MyCheckbox
          theme={theme}
          isChecked={isAll}
          leftText={
            focused
              ? t('title_choose_area_all').format(getSelectAddressDisplay(focused) ?? '')
              : t('title_choose_area_all_national')
          }
          onClick={onTickAllRightView}
          style={[styles.row, { borderColor: theme.color.line }]}
        />
        <MyList
          // Each place is read from its top.
          key={`${country} ${focused?.id}`}
          data={rows}
          extraData={selection}
          keyExtractor={({ id }) => String(id)}
          renderItem={({ item }) => (
            <MyCheckbox
              theme={theme}
              isChecked={isTicked(item.id)}
              leftText={getSelectAddressDisplay('children' in item ? withoutChildren(item) : item)}
              numberOfLines={2}
              onClick={() => tick(item)}
              style={[styles.row, { borderColor: theme.color.line }]}
            />
          )}
        />
      </View>
    </View>
  );
}

/**
 * The panes share the width 0.7 to 1, so the left one gets about 41%. Rows at both sides have the
 * same fixed height.
 */
const styles = StyleSheet.create({
  panes: { flex: 1, flexDirection: 'row' },
  left: { flex: 0.7 },
  right: { flex: 1 },
  place: { height: normalize(48), justifyContent: 'center', paddingHorizontal: Spacing.sm },
  row: { height: normalize(48), paddingHorizontal: Spacing.sm, borderBottomWidth: StyleSheet.hairlineWidth },
});
