/*
 * Shows two lists side by side, provinces on the left and the districts of the current province on
 * the right. The current choice is one state value, and a press computes the next one, stores it
 * and reports it to the owner. Ticks are also kept per province in a ref, from which they return
 * when that province is chosen again. New `province` or `district` props restart the choice, and
 * the lists then scroll to it after a delay.
 */
import type { FlashListRef } from '@shopify/flash-list';
import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { MyList } from '@/core/ui/lists/MyList';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useUnMount } from '@/core/utils/hooks/useUnMount';
import { DefaultSelectAddress, SelectAddressData } from '@/core/utils/regions';
import type { District, Province } from '@/core/utils/regionTree';
import { getSelectAddressDisplay, withoutChildren } from '@/features/addresses/functions/selectAddress';
import {
  findChoice,
  hasAllDistricts,
  toggleAll,
  toggleDistrict,
  type DistrictChoice,
} from '../functions/districtSelection';

export interface DistrictSelectionHandle {
  clear(): void;
}

/**
 * What the owner receives: the province without its list of districts.
 */
type ProvinceAlone = Omit<Province, 'children'>;

interface DistrictSelectionProps {
  /** Called without values once everything is cleared. */
  onSelected?: (province?: ProvinceAlone, districts?: readonly District[], isAll?: boolean) => void;
  /** Hears whether nothing is ticked. */
  onChange?: (isEmpty: boolean) => void;
  /**
   * Defaults to true. One district is then chosen with round boxes, and the row that ticks all of
   * them is left out.
   */
  isSingleSelect?: boolean;
  /** What to begin with. */
  province?: { id: number | string };
  district?: readonly { id: number }[];
  /** Begins with Seoul if there is no `province`. */
  isFocusProvinceDefault?: boolean;
  ref?: Ref<DistrictSelectionHandle>;
}

/**
 * A shared constant, so its empty list keeps the same identity and setting it twice causes no
 * further change.
 */
const NOTHING: DistrictChoice = { districts: [] };
/** The lists have to be laid out before they can scroll to a row. */
const SCROLL_DELAY = 2000;

/**
 * A given `province` wins over the default. The result is undefined when there is neither, which
 * callers read as "no start", not as "clear".
 */
function startOf({ province, district, isFocusProvinceDefault = true }: DistrictSelectionProps) {
  if (province) return findChoice(SelectAddressData, { province, district });
  return isFocusProvinceDefault ? { province: DefaultSelectAddress, districts: [] } : undefined;
}

/** Chooses districts of one province of Korea. The ticks of the other provinces come back with them. */
export function MyDistrictSelection({ ref, ...props }: DistrictSelectionProps) {
  const { isSingleSelect = true, onSelected, onChange } = props;
  const { t } = useTranslation();
  const { color } = useTheme();
  const [choice, setChoice] = useState<DistrictChoice>(() => startOf(props) ?? NOTHING);
  // Ticks by province id. A ref suffices because the map is read on a press and not while
  // rendering.
  const remembered = useRef(new Map<number | undefined, readonly District[]>());
  const provinceList = useRef<FlashListRef<Province>>(null);
  const districtList = useRef<FlashListRef<District>>(null);
  const scrolling = useRef<ReturnType<typeof setTimeout>>(undefined);
  const { province, districts } = choice;

  // `hasAllDistricts` gets the choice with its children still in place, since the stripped
  // province no longer tells how many districts there are.
  const report = (next: DistrictChoice) =>
    onSelected?.(next.province && withoutChildren(next.province), next.districts, hasAllDistricts(next));
  function choose(next: DistrictChoice) {
    setChoice(next);
    report(next);
  }
  function chooseProvince(next: Province) {
    // A scroll still waiting was worked out for the starting province, and its district index
    // would be wrong in another province's list.
    clearTimeout(scrolling.current);
    // The choice is reported even when the province has no remembered ticks, so the owner then
    // hears an empty list.
    choose({ province: next, districts: remembered.current.get(next.id) ?? [] });
  }

  function scrollTo(start: DistrictChoice) {
    // Position of the first chosen district, or -1 without one. With districts 11, 12 and 13 and
    // 12 chosen, it is 1.
    const first = start.province?.children.findIndex(({ id }) => id === start.districts[0]?.id) ?? -1;
    const nth = SelectAddressData.findIndex(({ id }) => id === start.province?.id);
    if (nth >= 0) void provinceList.current?.scrollToIndex({ index: nth, animated: true });
    // Index 0 causes a scroll in single selection but not in multiple selection, where the
    // position has to be above 0.
    if (first > (isSingleSelect ? -1 : 0)) void districtList.current?.scrollToIndex({ index: first, animated: true });
  }
  const [given, setGiven] = useState({ province: props.province, district: props.district });
  // Compared by identity during rendering, so the old choice is not painted first. Owners must
  // keep the same `district` array between renders: a fresh one with equal content counts as a new
  // start and discards the user's ticks.
  if (given.province !== props.province || given.district !== props.district) {
    setGiven({ province: props.province, district: props.district });
    // Without a new start the current choice stays.
    setChoice(startOf(props) ?? choice);
  }
  const showStart = useEffectEvent(() => {
    const start = startOf(props);
    if (!start) return;
    // Tells the owner about districts it passed in, now as full entries. A start with a province
    // alone is not reported.
    if (start.districts.length > 0) report(start);
    // Replaces a scroll still pending from an earlier start, so the lists move once, to the latest
    // one.
    clearTimeout(scrolling.current);
    scrolling.current = setTimeout(() => scrollTo(start), SCROLL_DELAY);
  });
  // Runs after mounting and whenever new starting props were taken over, but not after a user's
  // press.
  useEffect(() => showStart(), [given]);
  useUnMount(() => clearTimeout(scrolling.current));

  const tellChange = useEffectEvent((isEmpty: boolean) => onChange?.(isEmpty));
  // Saves the ticks after each change of choice, so they are in the map before the user can move
  // on to another province. It also runs on mounting, which tells the owner the initial state.
  useEffect(() => {
    remembered.current.set(province?.id, districts);
    tellChange(districts.length === 0);
  }, [province, districts]);

  // No dependency list is given, so the handle is renewed with each render and `clear` calls the
  // current `onSelected`.
  useImperativeHandle(ref, () => ({
    clear() {
      // Bypasses `choose`, which would report an empty list where the owner expects a call without
      // values.
      setChoice(NOTHING);
      onSelected?.();
    },
  }));

  const box = isSingleSelect ? TypeCheckBox.CIRCLE : TypeCheckBox.RECT;
  // A set, so a row finds its tick without searching the whole choice.
  const ticked = new Set(districts.map(({ id }) => id));
  // Left out while the province has no districts, as there would be nothing to tick.
  const all = !isSingleSelect && province && province.children.length > 0 && (
    <MyCheckbox
      type={TypeCheckBox.RECT}
      isChecked={hasAllDistricts(choice)}
      leftText={t('title_choose_area_all').format(getSelectAddressDisplay(province) ?? '')}
      onClick={() => choose({ province, districts: toggleAll(choice) })}
      style={styles.row}
    />
  );
  // Both lists receive the selection as `extraData`, because their `data` stays the same when a
  // tick changes and the rows would otherwise keep their old look.
  return (
    <View style={styles.panes}>
      <View style={[styles.provinces, { backgroundColor: color.background.secondary }]}>
        <MyList
          ref={provinceList}
          data={SelectAddressData}
          extraData={province}
          keyExtractor={({ id }) => String(id)}
          empty={<EmptyScreen />}
          renderItem={({ item }) => {
            const isCurrent = item.id === province?.id;
            return (
              <MyTouchableOpacity
                role="tab"
                aria-selected={isCurrent}
                onPress={() => chooseProvince(item)}
                style={[styles.row, isCurrent && { backgroundColor: color.primary }]}
              >
                <MyTextXs
                  autolink={false}
                  numberOfLines={1}
                  adjustsFontSizeToFit
                  style={{ color: isCurrent ? color.primaryContrast : color.text[100] }}
                >
                  {getSelectAddressDisplay(item)}
                </MyTextXs>
              </MyTouchableOpacity>
            );
          }}
        />
      </View>
      <View style={styles.districts}>
        {all}
        <MyList
          // Each province is read from its top.
          key={province?.id}
          ref={districtList}
          data={province?.children ?? []}
          extraData={districts}
          keyExtractor={({ id }) => String(id)}
          empty={<EmptyScreen />}
          renderItem={({ item }) => (
            <MyCheckbox
              type={box}
              isChecked={ticked.has(item.id)}
              leftText={getSelectAddressDisplay(item)}
              onClick={() => choose({ province, districts: toggleDistrict(districts, item, isSingleSelect) })}
              style={styles.row}
            />
          )}
        />
      </View>
    </View>
  );
}

/**
 * `row` is shared by both lists and the row for all districts, which keeps their lines equally
 * high.
 */
const styles = StyleSheet.create({
  panes: { flex: 1, flexDirection: 'row' },
  provinces: { flex: 0.7 },
  districts: { flex: 1 },
  row: { height: normalize(44), justifyContent: 'center', paddingHorizontal: Spacing.sm },
});
